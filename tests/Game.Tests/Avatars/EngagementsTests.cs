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
    private readonly List<string> _told = [];
    private readonly Engagements _engagements;

    public EngagementsTests() => _engagements = Engagements.Of(_game.World.Create("Somebody"));

    public void Dispose() => _game.Dispose();

    /// <summary>Kinds are told apart by their names alone.</summary>
    [Fact]
    public void Each_kind_has_a_name_of_its_own()
    {
        var kinds = typeof(Engagements).Assembly.GetTypes().Where(static t => !t.ContainsGenericParameters)
            .SelectMany(static t => t.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .Where(static f => f.FieldType == typeof(Engagement) || f.FieldType == typeof(Invitation))
            .Select(static f => (Of: f.DeclaringType, Kind: f.GetValue(null) is Invitation asked ? asked.Together : (Engagement)f.GetValue(null)!));

        // Variants of one kind may share its name. They are declared in the same class.
        Assert.All(kinds.Where(static k => k.Kind is not null).GroupBy(static k => k.Kind!.Name), static same => Assert.Single(same.Select(static k => k.Of).Distinct()));
    }

    [Fact]
    public void A_new_engagement_ends_only_those_that_it_cannot_go_with()
    {
        _engagements.Begin(Told("sits", Bars.Posture, Bars.Posture | Bars.Walking));
        _engagements.Begin(Told("plays", Bars.Hands, Bars.Hands));
        _engagements.Begin(Told("crawls", Bars.Posture, Bars.Posture));

        Assert.Equal(["sits begins", "plays begins", "sits ends", "crawls begins"], _told);
    }

    [Fact]
    public void An_unyielding_engagement_refuses_a_new_one_and_no_other_ends_for_it()
    {
        _engagements.Begin(Told("carries", Bars.Hands, Bars.Hands));
        _engagements.Begin(Told("rides", Bars.Posture, Bars.Posture) with { Yields = static () => false });

        Assert.False(_engagements.Begin(Told("swims", Bars.Posture | Bars.Hands, Bars.Hands)));
        Assert.Equal(["carries begins", "rides begins"], _told);
    }

    [Fact]
    public void A_new_engagement_waits_for_one_that_ends_slowly()
    {
        var sits = Told("sits", Bars.Posture, Bars.Posture) with { EndsSlowly = true };
        _engagements.Begin(sits);
        _engagements.Begin(Told("crawls", Bars.Posture, Bars.Posture));
        _game.World.Run(0.5f);
        Assert.Equal(["sits begins", "sits ends"], _told);

        _engagements.Over(sits);
        _game.World.Run(0.1f);
        Assert.Equal("crawls begins", _told[^1]);
    }

    [Fact]
    public void An_engagement_ends_with_its_partner_and_with_its_owner()
    {
        var other = _game.World.Create("Other");
        _engagements.Begin(Told("follows", Bars.Walking, Bars.Walking) with { With = other });
        _engagements.Begin(Told("carries", Bars.Hands, Bars.Hands));
        other.Destroy();
        _game.World.Run(0.1f);
        Assert.Equal("follows ends", _told[^1]);

        _engagements.Object.Destroy();
        _game.World.Run(0.1f);
        Assert.Equal("carries ends", _told[^1]);
    }

    [Fact]
    public void A_claimed_thing_stays_taken_until_its_holder_is_gone()
    {
        var (chair, first, second) = (_game.World.Create("Chair"), _game.World.Create("First"), _game.World.Create("Second"));
        Assert.True(Claims.Take(chair, first));
        Assert.False(Claims.Take(chair, second));

        first.Destroy();
        _game.World.Run(0.1f);
        Assert.True(Claims.Take(chair, second));
    }

    private Engagement Told(string name, Bars needs, Bars bars) =>
        new(name, needs, bars) { Begins = () => _told.Add(name + " begins"), Ends = () => _told.Add(name + " ends") };
}
