// The one name through which everything long-lived is reached: Game.Currency, Game.Level, Game.LoadStage. Here stands what needs no
// subsystem. Each subsystem adds its own in a file that begins with "Game": GameEconomy, GameRace, GameUI.
//   Game.Names    screens, popups and keys by name
//   Game.Pause    time and sound of menus and races
//   Game.Events   what the stage loader and the service have to tell
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

public static partial class Game
{
    /// <summary>How far the game is on its way to the players.</summary>
    [JsonConverter(typeof(NameText<GameState>))]
    public enum GameState { Beta, Soft }

    /// <summary>How the player is being logged in to the online service.</summary>
    public enum LoginMethod { None, DeviceID, Facebook, GameCenter, Google, Credentials, GameCircle }

    /// <summary>What coins of the three sizes are worth.</summary>
    public static IReadOnlyList<int> CoinValues => Data.CoinValues;

    public static GameState State => Data.State;

    public static GameData Data => World.Current.Resources.Find<GameData>("game") ?? GameData.Empty;

    /// <summary>The player's own folder, with a slash at its end.</summary>
    [ForPhones] public static string DataPath => BraskCore.GetGameStorageDirectory();

    public static PoolManager PoolManager => Manager<PoolManager>();

    public static Sprite? DefaultAvatarSprite => AvatarSprite(0);

    /// <summary>The number of the player's face.</summary>
    public static int Avatar
    {
        get => BraskPlayerPrefs.GetInt("AvatarId", 0);
        set => BraskPlayerPrefs.SetInt("AvatarId", value);
    }

    /// <summary>The only component of this type. Every scene that needs it brings it; where it may be missing, ask <see cref="World.Find{T}"/>.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]      // asked for in every frame
    public static T Manager<T>() where T : Component => World.Current.Find<T>() ?? Miss<T>();

    /// <summary>A player's face by its number. The first one for a number without a picture: some come from newer games.</summary>
    public static Sprite? AvatarSprite(int id) => World.Current.Resources.Find<Sprite>($"icons/{AvatarName(id)}");

    /// <summary>The same toy from head to toe.</summary>
    public static Sprite? AvatarFigure(int id) => World.Current.Resources.Find<Sprite>($"pictures/{AvatarName(id)}");

    /// <summary>That toy as it claps hands with another one.</summary>
    public static Sprite? ClappingAvatar(int id) => World.Current.Resources.Find<Sprite>($"pictures/claps/{AvatarName(id)}");

    /// <summary>Where another player's picture comes from: "AV:2" is the game's own third. Anything else gets the first one.</summary>
    public static Sprite? AvatarSprite(string source) =>
        source.StartsWith("AV:", StringComparison.Ordinal) && int.TryParse(source.AsSpan(3), CultureInfo.InvariantCulture, out int number)
            ? AvatarSprite(number) : DefaultAvatarSprite;

    private static string AvatarName(int id) => Data.Avatars.ElementAtOrDefault(id) ?? Data.Avatars[0];

    /// <summary>The names of a stage's built-in ghosts, the weakest first. Their vehicles may all be the same, so they have names of their own.</summary>
    public static string? GhostName(int index) => Data.Ghosts.ElementAtOrDefault(index)?.Name;

    public static Sprite? GhostAvatar(int index) => World.Current.Resources.Find<Sprite>($"icons/{Data.Ghosts.ElementAtOrDefault(index)?.Avatar ?? "ghost"}");

    /// <summary>What overtaking this ghost on a stage's board brings, in coins of the vehicle.</summary>
    public static int OvertakeBraskReward(int index) => Data.Ghosts.ElementAtOrDefault(index)?.Reward ?? 0;

    /// <summary>What overtaking a friend brings, once in a race.</summary>
    public static int OvertakeFriendReward => Data.OvertakeFriendReward;

    /// <summary>A vehicle's picture, none for a name that has no picture.</summary>
    public static Sprite? GetTruckSprite(string spriteName) =>
        World.Current.Resources.Has<Sprite>($"pictures/{spriteName}") ? World.Current.Resources.Find<Sprite>($"pictures/{spriteName}") : null;

    private static T Miss<T>() => throw new InvalidOperationException(
        $"There is no {typeof(T).Name} in this world. The scene has to bring it, as \"{k_mainScene}\" does.");
}
