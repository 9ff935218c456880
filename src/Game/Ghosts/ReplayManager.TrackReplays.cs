using Engine;

namespace BobbleRally;

public sealed partial class ReplayManager
{
    /// <summary>The ghosts of one track.</summary>
    public sealed class TrackReplays(string track)
    {
        internal const int k_builtIn = 3;

        private readonly ReplayDescription?[] m_BraskReplayDesc = new ReplayDescription?[k_builtIn];
        private bool m_hasUnread, m_hasRead;
        private ReplayDescription? m_socialReplayDesc, m_bestReplayDesc, m_dailyChallengeDesc;
        private ReplayDescription? m_challengePlayerReplayDesc, m_challengeOpponentReplayDesc;

        [ForPhones] public string TrackName => track;

        /// <summary>Starts with the weakest, and leaves out missing ones.</summary>
        internal IEnumerable<ReplayDescription> BuiltIn => BraskReplays.OfType<ReplayDescription>();

        // Loaded only when needed: the game has about two hundred built-in ghosts, and a player meets few of them.
        private ReplayDescription?[] BraskReplays
        {
            get
            {
                if (m_hasUnread) LoadBuiltIn(Game.SetLibrary.FindStageByName(track).Data.Ghosts);
                return m_BraskReplayDesc;
            }
        }

        /// <summary>The index is used only for built-in ghosts, and the player type only for duels.</summary>
        public void SetReplayDescription(
            ReplayType type, ReplayDescription? desc, int index = 0, Truck.PlayerType playerType = Truck.PlayerType.Player)
        {
            switch (type)
            {
                case ReplayType.Brask: BraskReplays[index] = desc; break;
                case ReplayType.Best:
                    m_bestReplayDesc = desc;
                    desc?.SetOwnBest();
                    break;
                case ReplayType.Replay when playerType == Truck.PlayerType.Player: m_challengePlayerReplayDesc = desc; break;
                case ReplayType.Replay: m_challengeOpponentReplayDesc = desc; break;
                case ReplayType.DailyChallenge: m_dailyChallengeDesc = desc; break;
                default: m_socialReplayDesc = desc; break;
            }
        }

        /// <summary>If a daily race has no ghost of its own, the strongest built-in one takes its place.</summary>
        public ReplayDescription? GetReplayDescription(
            ReplayType type, int index = 0, Truck.PlayerType playerType = Truck.PlayerType.Player) => type switch
        {
            ReplayType.Brask => BraskReplays[index],
            ReplayType.Best => m_bestReplayDesc,
            ReplayType.Replay => playerType == Truck.PlayerType.Opponent ? m_challengeOpponentReplayDesc : m_challengePlayerReplayDesc,
            ReplayType.DailyChallenge => m_dailyChallengeDesc ?? BraskReplays[^1],
            _ => m_socialReplayDesc,
        };

        /// <summary>They are read again when the player comes back to this track.</summary>
        internal void ForgetBuiltIn()
        {
            if (!m_hasRead) return;
            Array.Clear(m_BraskReplayDesc);
            (m_hasUnread, m_hasRead) = (true, false);
        }

        internal void ForgetFriend(string? replayDirectory)
        {
            if (m_socialReplayDesc == null) return;
            m_socialReplayDesc = null;
            if (replayDirectory != null) World.Current.DiskWriter.Delete(new SafeFile(SocialFile(replayDirectory)));
        }

        public void ClearPlayerChallengeDescription() => m_challengePlayerReplayDesc = null;

        public void ClearOpponentChallengeDescription() => m_challengeOpponentReplayDesc = null;

        public void ClearChallengeDescriptions() => m_challengePlayerReplayDesc = m_challengeOpponentReplayDesc = null;

        /// <summary>Without a folder, only the built-in ghosts can be read.</summary>
        public void Serialise(bool write, string? replayDirectory, bool serialiseSocial, bool serialiseBest)
        {
            if (replayDirectory != null)
            {
                if (serialiseSocial) Serialise(write, SocialFile(replayDirectory), ref m_socialReplayDesc);
                if (serialiseBest) Serialise(write, Path.Combine(replayDirectory, track, "Best"), ref m_bestReplayDesc);
                m_bestReplayDesc?.SetOwnBest();     // older versions have saved it as the service calls it
            }
            m_hasUnread |= !write;
        }

        /// <summary>
        /// A ghost from an older version of the track would drive through new hills. The version is read from the recording, as the description may
        /// come from somebody who doesn't give it.
        /// </summary>
        internal bool IsOfThisTrack(ReplayDescription replay) =>
            RaceRecorder.ExtractData(replay.GhostData)?.m_expectedPrestigeLevel == Game.SetLibrary.FindStageByName(track).Data.Version;

        private string SocialFile(string replayDirectory) => Path.Combine(replayDirectory, track, "Social");

        private void Serialise(bool write, string file, ref ReplayDescription? replay)
        {
            if (write) replay?.Serialise(true, file);
            else if (World.Current.DiskWriter.Exists(new SafeFile(file))) replay = Load(file);
        }

        private ReplayDescription? Load(string file)
        {
            var replay = new ReplayDescription();
            return replay.Serialise(false, file) && IsOfThisTrack(replay) ? replay : null;
        }

        private void LoadBuiltIn(StageInfo.Ghost[] ghosts)
        {
            (m_hasUnread, m_hasRead) = (false, true);
            var resources = World.Current.Resources;
            for (int i = 0; i < Math.Min(ghosts.Length, k_builtIn); i++)
            {
                if (!resources.Has<byte[]>(ghosts[i].ResourceName) || resources.Find<byte[]>(ghosts[i].ResourceName, keeps: false) is not { } bytes) continue;
                var ghost = new ReplayDescription();
                m_BraskReplayDesc[i] = ghost.Deserialise(new MemoryStream(bytes)) ? ghost : null;
                ghost.ReplayType = ReplayType.Brask;
                ghost.DisplayName = Game.GhostName(i) ?? ghosts[i].TruckType;
                ghost.AvatarInfo = $"{i}";
            }
        }
    }
}
