using Kobura.Engine;
using Kobura.Game.Resources.Places;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>The sky over the start menu, which the player chooses.</summary>
public sealed class StartSky : Component
{
    /// <summary>In the order in which saves number them: hour, clouds from 0 to 1, and a painted sky if it has one.</summary>
    private static readonly (string Title, float Hour, float Clouds, string Picture)[] All =
    [
        ("Northern lights", 23.5f, 0f, "cube_maps/cube_map_10"),
        ("Blue", 14f, 0f, ""),
        ("Morning", 8f, 0f, ""),
        ("Cloudy", 10f, 0.75f, ""),
        ("Stars", 0f, 0f, "cube_maps/cube_map_3"),
        ("Moonlight", 22f, 0f, ""),
        ("Rainbow", 12f, 0.2f, "cube_maps/cube_map_8"),
        ("Grey", 11f, 1f, ""),
        ("Noon", 12f, 0f, ""),
        ("Dawn", 6.4f, 0f, ""),
        ("Sunset", 18.6f, 0f, ""),
    ];

    public static IEnumerable<string> Titles => All.Select(static s => s.Title);

    public void Show()
    {
        var sky = All[Math.Clamp(SaveGame.Instance.newJSON.jsonConfig.SKYBOX_VALUE, 0, All.Length - 1)];
        TimeOfDay.Set(World, sky.Hour, sky.Clouds);
        World.Get<Atmosphere>().SkyBox = sky.Picture.Length > 0 ? World.Catalogue.Asset<Texture>(sky.Picture) : null;
    }

    protected override void OnStart() => Show();

    protected override void OnDestroy() => World.Get<Atmosphere>().SkyBox = null;
}
