/*
 * Sets the time of day and the clouds behind the menu from a number in the settings. Show applies
 * the saved sky when the component starts, and again when the player picks another one on the
 * settings page.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

public sealed class StartSky : Component
{
    /// <summary>All skies in the order of their numbers in save games.</summary>
    private static readonly (string Title, float Hour, float Clouds)[] All =
    [
        ("Midnight", 0f, 0f),
        ("Blue", 14f, 0f),
        ("Morning", 8f, 0f),
        ("Cloudy", 10f, 0.6f),
        ("Before dawn", 5.4f, 0f),
        ("Moonlight", 20.6f, 0f),
        ("Hazy", 12f, 0.3f),
        ("Grey", 11f, 1f),
        ("Noon", 12f, 0f),
        ("Dawn", 6.4f, 0f),
        ("Sunset", 18.6f, 0f),
    ];

    [Listed(Order = -1)]
    private static readonly SettingsRows Rows = new("Picture", static page =>
    {
        // The choice is listed only if the page's world has a StartSky, since there would be no
        // sky to change otherwise.
        if (page.Keeper.World.First<StartSky>() is { } sky)
        {
            page.AddChoice("Sky over the menu", [.. All.Select(static s => s.Title)], page.Keeper.Config.SKYBOX_VALUE, chosen =>
            {
                // Show reads the number from the settings again, so the change has to come first.
                page.Keeper.Change(c => c.SKYBOX_VALUE = chosen);
                sky.Show();
            });
        }
    });

    public void Show()
    {
        // Keeps a number outside the list usable: with eleven skies, 14 becomes 10, "Sunset", and
        // -1 becomes 0, "Midnight".
        var sky = All[Math.Clamp(SaveGame.Instance.newJSON.jsonConfig.SKYBOX_VALUE, 0, All.Length - 1)];
        TimeOfDay.Set(World, sky.Hour, sky.Clouds);
    }

    protected override void OnStart() => Show();
}
