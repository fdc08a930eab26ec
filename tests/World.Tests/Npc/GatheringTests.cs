/*
 * Follows two gatherings through a change of weather: their roles fill, empty in the rain and fill
 * again once it is clear. The constructor enters the scene, so the groups are already forming when
 * the test begins.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Npc;

public sealed class GatheringTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public GatheringTests()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 10;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY);
        // Keeps the weather in the test's hands, so that the rain and the clear sky come from its
        // own calls to Set.
        Weather.Instance.IsAutomatic = false;
    }

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Two_groups_are_there_when_the_player_arrives_and_break_up_in_the_rain()
    {
        // All is true for an empty sequence, so the count of two below is what gives this check
        // its meaning.
        bool AreAll() => World.All<Gathering>().All(static g => g.PeopleInRoles.All(static t => t is not null));
        Assert.Equal(2, World.All<Gathering>().Count());
        Assert.True(World.RunUntil(AreAll, 12f));
        Assert.All(World.All<Gathering>(), g => Assert.InRange(Vector3.Distance(g.Transform.Position, Avatar.Own(World)!.Transform.Position), 5f, 15f));

        Weather.Instance.Set(WeatherKind.Rain);
        Assert.True(World.RunUntil(() => World.All<HeldUmbrella>().Count() > 5, 30f));
        Assert.True(World.RunUntil(() => World.All<Gathering>().All(static g => g.PeopleInRoles.All(static t => t is null)), 30f));

        Weather.Instance.Set(WeatherKind.Clear);
        Assert.True(World.RunUntil(() => !World.All<HeldUmbrella>().Any(), 30f));
        Assert.True(World.RunUntil(AreAll, 120f));
    }
}
