/*
 * Checks which movement a gesture's name leads to, and that the table of names mentions only
 * movements that exist.
 */
using Kobura.Engine;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests;

public sealed class GestureNamesTests
{
    /// <summary>
    /// Case matters: GREET_4 tips the hat, but Greet_4 waves. The number after † selects a variant,
    /// and 15 ends at the plain "dance".
    /// </summary>
    [Theory]
    [InlineData("GREET_4", "tip-hat")]
    [InlineData("clap", "clap")]
    [InlineData("DANCE_X†2", "dance-3")]
    [InlineData("DANCE_X†15", "dance")]
    [InlineData("Greet_4", "wave")]
    public void A_short_name_stands_for_a_movement(string name, string movement)
    {
        using var world = new World();
        Assert.Equal(movement, GestureNames.Movement(world, name));
    }

    [Fact]
    public void Each_name_has_only_movements_that_people_know_and_chance_draws_from_all() =>
        Assert.Equal((0, 3), (GestureNames.All.Values.SelectMany(static m => m).Except(Movements.Names).Count(), GestureNames.All["GREETING"].Length));
}
