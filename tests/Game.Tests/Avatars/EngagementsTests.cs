/*
 * Fixes the rules by which engagements of one owner begin, end, refuse and wait for each other,
 * and by which a thing is claimed. The engagements are made by Logged and write their beginnings
 * and ends into a shared list, so the tests can compare the order of events and not just the final
 * state. The owner is a bare object, which keeps the rules apart from any real activity of an
 * avatar.
 */
using System.Reflection;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Stage.Models;
using Xunit;

namespace Kobura.GameTests.Avatars;

public sealed class EngagementsTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly List<string> _log = [];
    private readonly Engagements _engagements;

    public EngagementsTests() => _engagements = Engagements.Of(_game.World.Create("Somebody"));

    public void Dispose() => _game.Dispose();

    /// <summary>Kinds are told apart by their names alone.</summary>
    [Fact]
    public void Each_kind_has_a_name_of_its_own()
    {
        // Types with open generic parameters are left out, because the values of their static
        // fields can't be read. An invitation is replaced by the engagement that it leads to, so
        // both ways of declaring a kind are compared by name.
        var kinds = typeof(Engagements).Assembly.GetTypes().Where(static t => !t.ContainsGenericParameters)
            .SelectMany(static t => t.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(static f => f.FieldType == typeof(Engagement) || f.FieldType == typeof(Invitation))
            .Select(static f => (Of: f.DeclaringType, Kind: f.GetValue(null) is Invitation asked ? asked.SharedEngagement : (Engagement)f.GetValue(null)!));

        // Variants of one kind may share its name. They are declared in the same class.
        Assert.All(kinds.Where(static k => k.Kind is not null).GroupBy(static k => k.Kind!.Name), static same => Assert.Single(same.Select(static k => k.Of).Distinct()));
    }

    [Fact]
    public void A_new_engagement_ends_only_those_that_it_cannot_go_with()
    {
        // Sitting and crawling both claim the posture, playing claims the hands. So crawling ends
        // sitting and leaves playing alone, and the end is logged before the new beginning.
        _engagements.Begin(Logged("sits", Bars.Posture, Bars.Posture | Bars.Walking));
        _engagements.Begin(Logged("plays", Bars.Hands, Bars.Hands));
        _engagements.Begin(Logged("crawls", Bars.Posture, Bars.Posture));

        Assert.Equal(["sits begins", "plays begins", "sits ends", "crawls begins"], _log);
    }

    [Fact]
    public void An_unyielding_engagement_refuses_a_new_one_and_no_other_ends_for_it()
    {
        _engagements.Begin(Logged("carries", Bars.Hands, Bars.Hands));
        // Swimming clashes with carrying as well as with riding. As riding doesn't yield, Begin
        // returns false, and carrying must not have been ended on the way to that answer.
        _engagements.Begin(Logged("rides", Bars.Posture, Bars.Posture) with { Yields = static () => false });

        Assert.False(_engagements.Begin(Logged("swims", Bars.Posture | Bars.Hands, Bars.Hands)));
        Assert.Equal(["carries begins", "rides begins"], _log);
    }

    [Fact]
    public void A_new_engagement_waits_for_one_that_ends_slowly()
    {
        // Kept in a variable because CompleteEnd has to be told later which engagement is done.
        var sits = Logged("sits", Bars.Posture, Bars.Posture) with { EndsSlowly = true };
        _engagements.Begin(sits);
        _engagements.Begin(Logged("crawls", Bars.Posture, Bars.Posture));
        _game.World.Run(0.5f);
        // The end is announced at once, but crawling is held back until CompleteEnd is called,
        // however long the world runs.
        Assert.Equal(["sits begins", "sits ends"], _log);

        _engagements.CompleteEnd(sits);
        _game.World.Run(0.1f);
        Assert.Equal("crawls begins", _log[^1]);
    }

    [Fact]
    public void An_engagement_ends_with_its_partner_and_with_its_owner()
    {
        var other = _game.World.Create("Other");
        _engagements.Begin(Logged("follows", Bars.Walking, Bars.Walking) with { With = other });
        _engagements.Begin(Logged("carries", Bars.Hands, Bars.Hands));
        // The partner's end is noticed while the world runs, so a short run follows each Destroy.
        other.Destroy();
        _game.World.Run(0.1f);
        Assert.Equal("follows ends", _log[^1]);

        _engagements.Object.Destroy();
        _game.World.Run(0.1f);
        Assert.Equal("carries ends", _log[^1]);
    }

    [Fact]
    public void A_claimed_thing_stays_taken_until_its_holder_is_gone()
    {
        var (chair, first, second) = (_game.World.Create("Chair"), _game.World.Create("First"), _game.World.Create("Second"));
        Assert.True(Claims.TryTake(chair, first));
        Assert.False(Claims.TryTake(chair, second));

        // Nobody gives the chair back here. It becomes free because its holder no longer exists.
        first.Destroy();
        _game.World.Run(0.1f);
        Assert.True(Claims.TryTake(chair, second));
    }

    private Engagement Logged(string name, Bars needs, Bars bars) =>
        new(name, needs, bars) { Begins = () => _log.Add(name + " begins"), Ends = () => _log.Add(name + " ends") };
}
