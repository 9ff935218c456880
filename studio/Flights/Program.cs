// Flies along tracks in a window and takes pictures, to look for holes, floating trees and dull stretches.
//   dotnet run --project studio/Flights -- FOLDER STEP QUALITY TRACK ...
//   dotnet run --project studio/Flights -- moods FOLDER PLACE QUALITY TRACK        one place in every mood of its world
//   dotnet run --project studio/Flights -- gaps FOLDER QUALITY TRACK[:MOOD] ...    each gap of a track, and the water in it
//   dotnet run --project studio/Flights -- places FOLDER PLACE QUALITY TRACK[:MOOD] [NAME ...]   each sight of its world there, or those that are named
//   dotnet run --project studio/Flights -- outlines FOLDER                         every vehicle from the side: are any two alike?
//   dotnet run --project studio/Flights -- honours FOLDER QUALITY                  all vehicles with all that they can earn
//   dotnet run --project studio/Flights -- levels FOLDER QUALITY                   all vehicles with their parts at levels 1, 3, 5 and 7
//   dotnet run --project studio/Flights -- posters content/promotions              the games that players hear of
//   dotnet run --project studio/Flights -- backdrops content/pictures/worlds       each world, for popups
//   dotnet run --project studio/Flights -- mascot FILE                             for studio/icon
//   dotnet run --project studio/Flights -- goods                                   what the shop sells, for its cards
//   dotnet run --project studio/Flights -- medals FOLDER                           the metal of medals, from their models
// "portraits" alone takes the vehicles' pictures for the interface anew, after a change of their models.
using System.Globalization;
using BobbleRally.Studio;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
if (args is ["portraits"])
{
    Portrait.TakeAll();
    return 0;
}
if (args is ["goods"])
{
    Portrait.TakeGoods();
    return 0;
}
if (args is ["medals", var models])
{
    Portrait.TakeMedals(models);
    return 0;
}
if (args is ["outlines", var album])
{
    Portrait.TakeOutlines(album);
    return 0;
}
if (args is ["honours", var show, var picture])
{
    Lineup.Take(show, int.Parse(picture, CultureInfo.InvariantCulture));
    return 0;
}
if (args is ["levels", var chart, var sharpness])
{
    GrowthChart.Take(chart, int.Parse(sharpness, CultureInfo.InvariantCulture));
    return 0;
}
if (args is ["mascot", var file])
{
    Portrait.TakeMascot(file);
    return 0;
}
if (args is ["posters", var wall])
{
    Poster.TakeAll(wall);
    return 0;
}
if (args is ["backdrops", var views])
{
    Backdrop.TakeAll(views);
    return 0;
}
if (args is ["gaps", var pit, { Length: 1 } plainness, .. { Length: > 0 } crossed])
{
    Flight.IntoGaps(crossed, pit, plainness[0] - '0');
    return 0;
}
if (args is ["places", var book, var spot, { Length: 1 } detail, var stretch, .. var sights] && float.TryParse(spot, out float middle))
{
    Flight.Past(stretch, sights, book, middle, detail[0] - '0');
    return 0;
}
bool hasMoods = args is ["moods", ..];
if (hasMoods) args = args[1..];
if (args is not [var folder, var step, var quality, .. { Length: > 0 } tracks] || !float.TryParse(step, out float distance)
    || !int.TryParse(quality, out int level))
{
    Console.Error.WriteLine("Say where the pictures go, how far apart they are, the quality from 0 to 2, and which tracks.");
    return 2;
}
if (hasMoods) Flight.Through(tracks[0], folder, distance, level);
else Flight.Over(tracks, folder, distance, level);
return 0;
