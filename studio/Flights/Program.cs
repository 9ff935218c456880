// Takes pictures: along tracks, to look for holes, floating trees and dull stretches, and of all that the interface shows.
//   dotnet run --project studio/Flights -- FOLDER STEP QUALITY TRACK ...
//   dotnet run --project studio/Flights -- moods FOLDER PLACE QUALITY TRACK        one place in every mood of its world
//   dotnet run --project studio/Flights -- levels FOLDER                           all vehicles with all that they can earn
//   dotnet run --project studio/Flights -- portraits                               vehicles, mascots and goods, after a change of their models
//   dotnet run --project studio/Flights -- models FOLDER                           medals and what popups are about, from their models
//   dotnet run --project studio/Flights -- backdrops                               places for popups
//   dotnet run --project studio/Flights -- worlds                                  worlds that players can buy, for the popup that offers them
//   dotnet run --project studio/Flights -- mascot FILE                             for studio/icon
using System.Globalization;
using BobbleRally.Studio;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
switch (args)
{
    case ["portraits"]: Portrait.TakeAll(); return 0;
    case ["models", var models]: Portrait.Invite(models, Portrait.TakeModels); return 0;
    case ["levels", var folder]: Portrait.TakeLevels(folder); return 0;
    case ["mascot", var file]: Portrait.TakeMascot(file); return 0;
    case ["backdrops"]: Backdrop.TakeAll(isFar: false); return 0;
    case ["worlds"]: Backdrop.TakeAll(isFar: true); return 0;
    case ["moods", var folder, var place, var quality, var track]: Flight.Through(track, folder, Number(place), Number(quality)); return 0;
    case [var folder, var step, var quality, _, ..]: Flight.Over(args[3..], folder, Number(step), Number(quality)); return 0;
    default:
        Console.Error.WriteLine("Say where the pictures go, how far apart they are, the quality from 0 to 2, and which tracks.");
        return 2;
}

static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);
