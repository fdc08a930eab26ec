/*
 * Checks the needs of students at two levels. The first two tests put a bare Needs on an empty
 * object and look at its numbers, at which need is critical and at when two together make somebody
 * mad. The last one runs a school with four students and watches them act on what Set wrote. Set
 * clears every need before it writes, so a test names only the values that matter to it.
 */
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Places.Building;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;
using Xunit;

namespace Kobura.GameTests.Npc;

/// <summary>What students lack, and what they do about it.</summary>
public sealed class NeedsTests : IDisposable
{
    private readonly GameFixture _game = new(new Catalogue(typeof(Model).Assembly));

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Few_needs_begin_high_all_rise_and_none_leaves_its_range()
    {
        for (int i = 0; i < 50; i++)
        {
            var needs = World.Create("somebody").Add<Needs>();
            var all = Enum.GetValues<Need>();
            Assert.True(all.Count(n => needs[n] > 44) <= 5);
            int before = all.Sum(n => needs[n]);
            needs.Rise();
            Assert.True(all.Sum(n => needs[n]) > before);
            for (int k = 0; k < 60; k++)
            {
                needs.Rise();
                // Serving goes round the first nine needs, so in sixty rounds each of them is
                // served six or seven times, pushing at the lower end of the range while Rise
                // pushes at the upper.
                needs.Serve(all[k % 9]);
            }

            Assert.All(all, n => Assert.InRange(needs[n], 0, 100));
        }
    }

    /// <summary>
    /// The rows pin the marks from both sides: thirst counts at 70 but not at 69, hunger at 90 but
    /// not at 84. Hunger wins over thirst even when both are over, and loneliness over sickness.
    /// Two needs at 100 are too much in some pairs only: hunger with boredom is, hunger with
    /// sickness is not.
    /// </summary>
    [Theory]
    [InlineData("THIRST 70", Need.THIRST, false)]
    [InlineData("THIRST 69 HUNGER 84", null, false)]
    [InlineData("HUNGER 90 THIRST 75", Need.HUNGER, false)]
    [InlineData("SPECIAL 100", null, false)]
    [InlineData("HUNGER 100 BORED 100", Need.HUNGER, true)]
    [InlineData("SICK 100 LONELY 100", Need.LONELY, true)]
    [InlineData("SICK 100 HUNGER 100", Need.HUNGER, false)]
    public void The_first_need_over_its_mark_cannot_wait_and_two_can_be_too_much(string set, Need? first, bool isMad)
    {
        var needs = World.Create("somebody").Add<Needs>();
        Set(needs, set);
        Assert.Equal((first, isMad), (needs.Critical, needs.IsMad));
    }

    [Fact]
    public void Who_is_thirsty_drinks_in_time_and_who_does_not_falls_over_and_is_helped_up()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 4;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(1f);
        // With the clock stopped, the timetable cannot move on during the long waits below.
        SchoolClock.Instance.Passes = false;
        var students = World.All<Mind>().Where(static m => m.Nature == Nature.Student).ToArray();
        // All students start without needs, so that only the values set next can drive them.
        Assert.All(students, static s => Set(s.Object.Get<Needs>()!, "THIRST 0"));
        var (thirsty, faint) = (students[1].Object, students[2].Object);
        Set(thirsty.Get<Needs>()!, "THIRST 85");
        // 85 is over the mark of 70 but short of 100, which leaves time to reach a drink before
        // the student would fall over.
        Assert.True(World.RunUntil(() => thirsty.Get<Needs>()![Need.THIRST] < 50, 200f));

        Set(faint.Get<Needs>()!, "THIRST 100");
        Assert.True(World.RunUntil(() => faint.Get<ThirdPersonCharacter>()!.m_Die, 20f));
        // Whoever lies on the ground has nothing they are doing.
        Assert.Null(faint.Get<Mind>()!.Now);
        Assert.True(World.RunUntil(() => !faint.Get<ThirdPersonCharacter>()!.m_Die, 20f));
        Assert.InRange(faint.Get<Needs>()![Need.THIRST], 0, 60);
    }

    /// <summary>
    /// Reads pairs of name and value, so "THIRST 69 HUNGER 84" sets two needs and leaves the rest
    /// at 0. A name without a value or an unknown name throws and fails the test.
    /// </summary>
    private static void Set(Needs needs, string values)
    {
        foreach (var need in Enum.GetValues<Need>())
        {
            needs[need] = 0;
        }

        string[] words = values.Split(' ');
        for (int i = 0; i < words.Length; i += 2)
        {
            needs[Enum.Parse<Need>(words[i])] = int.Parse(words[i + 1], null);
        }
    }
}
