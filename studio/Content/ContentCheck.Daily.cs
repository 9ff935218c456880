/*
 * Checks the races of the day: enough rivals for each place, rivals that the game knows, prizes
 * that it can show, and recordings that fit their track. CheckDaily reads the catalogue and keeps
 * its races and recordings in fields. It has to run before CheckRivals and CheckHousePlayers,
 * which look at one stage at a time and take what they need from those fields.
 */
using BobbleRally.Backend;
using BobbleRally.Backend.Daily;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    private const int k_racesOfSet = 5, k_leastChoice = 10, k_mostPrizes = 4, k_fortnight = 14;
    private const string k_rivals = "daily/rivals.json", k_prizes = "daily/prizes.json";

    private DailyRaces m_daily = DailyRaces.None;

    private void CheckDaily(string contentFolder)
    {
        var catalogue = Catalogue.Read(contentFolder);
        m_daily = catalogue.Daily;
        m_recordings = catalogue.Recordings;
        for (int set = 0; set < DailyCalendar.k_sets; set++)
            for (int place = 0; place < k_racesOfSet; place++)
            {
                int choice = m_daily.Calendar.Rivals.Count(rival => rival.Set == set && rival.Place == place);
                Demand(choice >= k_leastChoice,
                    $"{k_rivals}: {choice} rivals for race {place + 1} of set {set + 1}; with fewer than {k_leastChoice} they are soon back.");
            }
        foreach (var rival in m_daily.Calendar.Rivals)
        {
            Demand(Game.SetLibrary.Stages.Any(stage => stage.Data.Name == rival.Stage), $"{k_rivals}, {rival.Name}: there is no stage {rival.Stage}.");
            Demand(Game.SetLibrary.GetTruck(rival.Vehicle) != null, $"{k_rivals}, {rival.Name}: there is no vehicle {rival.Vehicle}.");
            // Levels 1, 5, 20 and 20 pass; a 0 among them, or a fifth part, does not.
            Demand(rival.Parts.Length == 4 && rival.Parts.All(level => level is >= 1 and <= k_levels),
                $"{k_rivals}, {rival.Name}: it takes four parts with levels from 1 to {k_levels}.");
        }
        // The two values are the ends of what can be open, one bit for a set: with 3 sets, 1 is a
        // single set and (1 << 3) - 1 = 7 is all of them.
        for (int set = 0; set < DailyCalendar.k_sets; set++)
            foreach (long openSets in new[] { 1, (1L << Game.SetLibrary.Sets.Count) - 1 })
                for (long day = 0; day < k_fortnight; day++)
                    CheckPrizes(set, m_daily.PrizesOf(day, set, openSets));
    }

    // Games show prizes in a popup that can't begin with tokens, and count a box once however many it says.
    private void CheckPrizes(int set, IReadOnlyList<DailyPrize> prizes)
    {
        string complaint = $"{k_prizes}, set {set + 1}: it takes up to {k_mostPrizes} prizes, and one that is no token.";
        // This is called 28 times for each set, for 14 days and two states of the collection, with
        // the same complaint. Once it is there, the rest are skipped. An empty list of prizes
        // fails too, as Any finds nothing in it.
        if (!m_complaints.Contains(complaint)) Demand(prizes.Count <= k_mostPrizes && prizes.Any(prize => prize.Type != DailyPrizes.k_token), complaint);
    }

    private void CheckRivals(StageData stage, Level level)
    {
        foreach (var rival in m_daily.Calendar.Rivals.Where(rival => rival.Stage == stage.Name))
        {
            string file = $"daily/{rival.Name}.ghost", mend = $"record it with \"studio/Drives -- daily {stage.Name}\"";
            // A recording that is missing and one that can't be read end in the same complaint.
            // Only when both steps succeed is there a run to compare with the track.
            if (m_daily.FindRecording(rival.Name) is not { } bytes || RaceRecorder.ExtractData(bytes) is not { } run)
                Demand(false, $"{file} can't be read: {mend}.");
            else
                Demand(StandsOnTrack(run, level) && run.m_truckModel == rival.Vehicle && rival.Distance <= stage.Distance,
                    $"{file} was recorded on another track or in another vehicle: {mend}.");
        }
    }
}
