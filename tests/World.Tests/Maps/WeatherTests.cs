/*
 * Tests the rain and the changing weather in a world without a map. The tests first let
 * SchoolClock light the active scene and then run the world in game time, while Weather is a
 * shared instance that they set directly. Drops counts the rain in the air, and ChangesInDays
 * watches the kind of weather hour by hour.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Places;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class WeatherTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    private int Drops => World.FindAllTagged(AllStaticMemberVariable.Tag.RAIN).Sum(static o => o.GetBelow<ParticleEmitter>()!.Count);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Rain_falls_under_the_open_sky_only_and_ends()
    {
        World.Create("Camera").Add<Camera>();
        SchoolClock.Instance.Light(World.ActiveScene);
        // The light of the clear sky is kept: it must be less in the rain and exactly this again
        // afterwards.
        float light = World.Get<Atmosphere>().SunColor.R;
        Weather.Instance.Set(WeatherKind.HeavyRain);
        World.Run(10f);
        Assert.True(Drops > 500);
        Assert.True(World.Get<Atmosphere>().SunColor.R < light);

        var roof = World.Create("Roof");
        roof.Transform.Position = new Vector3(0f, 12f, 0f);
        roof.Add<BoxCollider>(static c => c.Size = new Vector3(40f, 1f, 40f));
        // Two seconds are enough for the drops that were already falling to be gone.
        World.Run(2f);
        Assert.Equal(0, Drops);

        // The roof goes before the last count, so that it can't be the reason why there are no
        // drops.
        roof.Destroy();
        Weather.Instance.Set(WeatherKind.Clear);
        World.Run(10f);
        Assert.Equal((0, light), (Drops, World.Get<Atmosphere>().SunColor.R));
    }

    [Fact]
    public void Weather_changes_with_the_hours_unless_it_is_held()
    {
        SchoolClock.Instance.Light(World.ActiveScene);
        Assert.True(ChangesInDays(2));
        Weather.Instance.IsAutomatic = false;
        Assert.False(ChangesInDays(2));
    }

    private bool ChangesInDays(int days)
    {
        bool changes = false;
        for (int hour = 0; hour < days * 24; hour++)
        {
            // Weather is compared at the beginning and end of an hour, so a change that is undone
            // within the hour isn't noticed.
            var before = Weather.Instance.Kind;
            World.Run(SchoolClock.SecondsPerHour, 0.1f);
            changes |= Weather.Instance.Kind != before;
        }

        return changes;
    }
}
