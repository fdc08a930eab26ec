/*
 * Shows the builder's page for the sky, the weather, the night and the weight of the present
 * world, with ways to the menus of worlds and scenes. The constructor fills the controls from
 * WorldLook, Weather and SchoolClock, and their handlers act on the same objects at once. Only the
 * weight follows the screen's Changed event. WorldLook asks the screen to renew when the rights to
 * change or load are no longer the same.
 */
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Worlds;

internal sealed class WorldPage : Column
{
    [Listed(Order = 5)]
    private static readonly BuilderPage Page = new("sun", "The world", static s => new WorldPage(s)) { IsShown = static s => s.Ground is not null };

    /// <summary>
    /// White comes first as the choice of no tint: WorldLook compares with it as Plain, and
    /// multiplying a sky by it changes nothing.
    /// </summary>
    private static readonly Color[] Tints =
    [
        Color.White,
        .. new[] { "#FFD9C2", "#FFF0A8", "#CFF5B8", "#B8F0E8", "#B9D4FF", "#D9C2FF", "#FFC2DE", "#FF9E8A", "#9FB0C8", "#6E7FA8" }
            .Select(static c => Color.FromHex(c)),
    ];

    private readonly BuilderScreen _screen;
    private readonly DropDown _sky = new([.. WorldSky.All.Select(static s => s.Text)]) { Name = "sky" };
    /// <summary>
    /// The positions are the effect numbers that ShowWeather takes and WorldRecord keeps, so their
    /// order must stay: 0 clear, 1 rain, 2 heavy rain.
    /// </summary>
    private readonly DropDown _weather = new(["None", "Rain", "Rain Heavy"]) { Name = "weather" };
    private readonly Toggle _night = new("Night") { Name = "night" };
    private readonly WrapRow _tints = new() { Gap = 4f };
    private readonly Label _weight = new("", Roles.Caption) { Name = "world-weight" };

    private WorldPage(BuilderScreen screen)
    {
        (_screen, Grow) = (screen, 1f);
        var look = screen.World.First<WorldLook>();
        // A missing WorldLook gives false here, so the controls are locked just as for a player in
        // a room who isn't its master.
        bool isOpen = look?.MayChange == true;
        (_sky.Enabled, _weather.Enabled, _night.Enabled, _tints.Visible) = (isOpen, isOpen, isOpen, isOpen);
        // The present state is set silently and before the handlers exist, so that opening the
        // page doesn't count as a choice. ShowWeather, for one, would switch off the automatic
        // weather.
        _sky.SetSilently(look?.Sky ?? 0);
        _weather.SetSilently(Weather.Instance.Kind switch { WeatherKind.Rain => 1, WeatherKind.HeavyRain => 2, _ => 0 });
        _night.SetSilently(SchoolClock.Instance.IsNight);
        _sky.Changed = sky => look?.Show(sky, look.Tint);
        _weather.Changed = effect => look?.ShowWeather(effect);
        _night.Changed = WorldLook.ShowNight;
        _tints.Children.Add(Tints.Select(tint => new Button("", () => Paint(look, tint), Roles.Tile)
        {
            Name = "tint " + tint.ToHex(),
            Data = tint,
            Padding = 4f,
            Selected = look?.Tint == tint,
            Tip = tint == Color.White ? "Its own colours" : ColorButton.NameOf(tint),
            Children = { new ColorSpot(tint) { Width = 22f, Height = 22f } },
        }));
        _tints.Children.Add(new AnyColorButton(() => look?.Tint ?? Color.White, tint => Paint(look, tint)) { Name = "any-tint", Padding = 4f });
        Weigh();
        screen.Changed += Weigh;

        var rows = new Column { Gap = 8f };
        Children.Add(new ScrollView { Grow = 1f, Children = { rows } });
        rows.Children.Add((Widget?[])
        [
            look is { Name.Length: > 0 } ? new Label(look.Name) { Name = "world-name", Bold = true, Verbatim = true, Wrap = false } : null,
            new Button("Your worlds", () => Open("worlds"), Roles.Primary, "map") { Name = "worlds" },
            new Button("Arranged scenes", () => Open("casts"), Roles.Button, "people") { Name = "casts" },
            new Label("Sky") { Bold = true }, _sky, _tints,
            new Label("Weather") { Bold = true }, _weather, _night,
            _weight,
        ]);
        // The second condition keeps the toggle in reach while the things are hidden, so that the
        // player can bring them back.
        if (screen.Ground is { } ground && (!ground.MayLoad || ground.HidesCreatorsThings))
        {
            rows.Children.Add((Widget[])
            [
                new Toggle("The host's things", !ground.HidesCreatorsThings, on => Refuse(ground, !on)) { Name = "see-host" },
                new Button("Go to the middle of it", () => Visit(ground), Roles.Button, "place") { Name = "visit-world" },
            ]);
        }
    }

    private void Weigh() =>
        _weight.Text = $"Weighs {_screen.Ground?.Things.Sum(static t => t.Kind.Weight) ?? 0}. A shared world may weigh up to {BuiltWorld.MostWeightIn(_screen.World)}";

    private static void Refuse(BuildingGround ground, bool refuses)
    {
        // The ground changes at once, and the saved setting is what HostedWorld applies when the
        // player enters a room where they may not load worlds.
        ground.HidesCreatorsThings = SaveGame.Instance.newJSON.jsonConfig.building.refusesWorlds = refuses;
        SaveGame.Instance.autoSaveReturn();
    }

    private void Visit(BuildingGround ground)
    {
        _screen.Close();
        Avatar.Own(ground.World)?.Object.Get<Teleport>()?.GoTo(ground.Transform.Position);
    }

    private void Paint(WorldLook? look, Color tint)
    {
        look?.Show(look.Sky, tint);
        // Selected was set when the buttons were made, so each is marked anew by the tint in its
        // Data. A colour that isn't in Tints leaves these tiles unmarked.
        foreach (var button in _tints.Children.OfType<Button>())
        {
            button.Selected = tint.Equals(button.Data);
        }
    }

    private void Open(string menu)
    {
        _screen.Interface.Open(menu);
    }
}
