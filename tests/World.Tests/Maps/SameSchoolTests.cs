/*
 * Plays the same school scene twice in fresh games and compares where the people are.
 * LiveTwoMinutes takes twelve samples, ten seconds apart, and the test compares them in order, so
 * a failure shows the first sample in which the two runs differ.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Npc;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class SameSchoolTests
{
    private const int Students = 28;

    /// <summary>If people behaved differently each time, a failure in a test of a whole map couldn't be repeated.</summary>
    [Fact]
    public void Everybody_spends_the_same_two_minutes_in_the_same_way()
    {
        var (first, second) = (LiveTwoMinutes(), LiveTwoMinutes());
        // Without this check, two runs in which nobody appeared would be equal and pass.
        Assert.True(first[^1].Count >= Students);
        for (int i = 0; i < first.Count; i++)
        {
            Assert.Equal(first[i], second[i]);
        }
    }

    private static List<Dictionary<string, Vector3>> LiveTwoMinutes()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = Students;
        game.World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        // The collection expression runs the whole query before the game is disposed at the end of
        // the method.
        return [.. Enumerable.Range(0, 12).Select(_ =>
        {
            game.World.Run(10f);
            // Positions are rounded to thousandths of a unit. Names serve as keys, so two people
            // of the same name would throw.
            return game.World.All<Mind>().ToDictionary(static m => m.Object.Name, static m => Vector3.Round(m.Transform.Position * 1000f));
        })];
    }
}
