// Mistakes in content that would break progress without a sound: a stage that can't be finished, a part that can't be bought.
//   ContentCheck.Collection   sets, vehicles and stages
//   ContentCheck.Worlds       models and music of each world, and the worlds and music of sets
//   ContentCheck.Tracks       stages against their tracks
//   ContentCheck.Signs        what hides a red sign
//   ContentCheck.FirstSight   who finishes a stage without knowing it, and who even wins the last star
//   ContentCheck.Variety      what stages share, and the sights that they lead past
//   ContentCheck.Ghosts       built-in ghosts against the tracks that they drive on
//   ContentCheck.Daily        rivals and prizes of the races of the day
//   ContentCheck.Economy      currencies, upgrades and new starts
//   ContentCheck.Products     what is sold for real money
//   ContentCheck.Promotions   other games that players hear of
//   ContentCheck.Texts        what players read, and in which letters
//   ContentCheck.Wording      one word for each thing, one kind of each mark
//   ContentCheck.Files        files that nobody needs
using Engine;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    private readonly List<string> m_complaints = [];

    private bool m_isForPlayers;

    private ContentCheck() { }

    /// <summary>Sentences that say what to mend; none when all is well.</summary>
    /// <param name="isForPlayers">Every text has to be translated. Otherwise one that only English has is on its way.</param>
    public static List<string> Run(string contentFolder, bool isForPlayers = true)
    {
        var check = new ContentCheck { m_isForPlayers = isForPlayers };
        using var world = new World(new WorldSetup { ContentFolder = contentFolder, Log = check.Hear });
        using var visit = world.Enter();
        GameScenes.AddTo(world);
        world.Scenes.Load(GameScenes.Main);
        world.Frame();
        if (check.m_complaints.Count > 0) return check.m_complaints;        // what follows would only repeat it
        check.CheckTexts();
        check.CheckWording(contentFolder);
        check.CheckFaces();
        check.CheckCollection();
        check.CheckWorlds();
        check.CheckDaily(contentFolder);
        check.CheckTracks();
        check.CheckFirstSight(new RaceLog());
        check.CheckVariety();
        check.CheckEconomy();
        check.CheckProducts();
        check.CheckPromotions(contentFolder);
        check.CheckFiles(contentFolder);
        return check.m_complaints;
    }

    private void Hear(LogKind kind, string text)
    {
        // An exception behind an error only says the same with other words.
        if (kind == LogKind.Error || kind == LogKind.Exception && m_complaints.Count == 0) m_complaints.Add(text);
    }

    /// <summary>A picture that isn't there complains itself.</summary>
    private void CheckFaces()
    {
        for (int i = 0; i < Game.Data.Avatars.Length; i++) Game.AvatarSprite(i);
        for (int i = 0; i < Game.Data.Ghosts.Length; i++) Game.GhostAvatar(i);
        Demand(Game.Data.Ghosts.Length == StarRow.Count, $"game.json: there are {StarRow.Count} stars for {Game.Data.Ghosts.Length} ghosts.");
    }

    private void Demand(bool isSo, string complaint)
    {
        if (!isSo) m_complaints.Add(complaint);
    }

    private void DemandText(string key) => Demand(BraskCore.LocaliseKeyExists(key), $"texts/en.json: {key} has no text.");
}
