/*
 * Checks how a typed command line becomes named values, and what is said about a word that doesn't
 * fit. Both tests go through Read, which finds the command and lets it read the words.
 */
using BobbleRally.Studio;

namespace BobbleRally.Tests;

/// <summary>What one can ask the simulated drivers, and how it is understood.</summary>
public sealed class CommandTests
{
    /// <summary>
    /// No word of the first line is 1, so that quality comes from the command itself. Several
    /// values under one name are joined by spaces.
    /// </summary>
    [Theory]
    [InlineData("film Forest1 Vossik 205 12 4", "QUALITY", "1")]
    [InlineData("tour Forest1 Forest2", "STAGE", "Forest1 Forest2")]
    [InlineData("tour 150 2 Forest1", "QUALITY", "2")]
    [InlineData("wrecks Forest3 -400 2 20", "X", "-400")]
    [InlineData("listen crash Forest1 60 Vossik Tank", "VEHICLE", "Vossik Tank")]
    [InlineData("careers 11-14 150 clumsy loyal", "SKILL", "clumsy")]
    public void Words_are_understood_as_they_are_written(string typed, string name, string value) =>
        Assert.Equal(value, string.Join(' ', Read(typed).All(name)));

    /// <summary>
    /// Upper and lower case matter: vossik is refused, Vossik isn't.
    /// </summary>
    [Theory]
    [InlineData("track Forest1", "VEHICLE is missing.")]
    [InlineData("track Forest1 vossik", "\"vossik\" is no VEHICLE.")]
    [InlineData("table Vossik Forest1", "\"Forest1\" has no meaning there.")]
    [InlineData("hostile 1 2 3", "\"3\" has no meaning there.")]
    public void Who_mistypes_a_word_hears_which(string typed, string complaint) =>
        Assert.Equal(complaint, Assert.Throws<FormatException>(() => Read(typed)).Message);

    /// <summary>
    /// Both calls get all the words, the command's own name included.
    /// </summary>
    private static Words Read(string typed) => Commands.Find(typed.Split(' '))!.Read(typed.Split(' '));
}
