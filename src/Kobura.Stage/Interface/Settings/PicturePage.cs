/*
 * Builds the Picture page from two sources: the quality, which Change copies with one value
 * replaced, and the config, which goes through Keeper.Change. After a single change only the mark
 * on the levels is renewed, since the row that was touched already shows its value. Choosing a
 * whole level alters many rows at once, so that refills the page.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed class PicturePage : SettingsPage
{
    /// <summary>
    /// The settings menu looks the toggle up by this name in each frame to keep it in step with
    /// F11.
    /// </summary>
    internal const string FullScreenName = "Full screen";

    /// <summary>
    /// The order matters: Fill takes 0 as no shadows, 1 as hard ones and 2 as soft ones.
    /// </summary>
    private static readonly string[] Shadows = ["Off", "Simple", "Soft"];

    [Listed(Order = 1)]
    private static readonly SettingsTab Tab = new("Picture", "picture", static () => new PicturePage());

    /// <summary>
    /// Made once and put back at each fill, because a refill clears the children of the page.
    /// </summary>
    private readonly Tabs _levels;

    public PicturePage()
    {
        _levels = new Tabs(Quality.Levels.Select(static q => q.Name)) { Name = "quality" };
        foreach (var level in _levels.Children)
        {
            level.Grow = 1f;
        }

        _levels.Changed = Choose;
    }

    /// <summary>
    /// Single changes keep the name of the level they started from, so this finds the level's own
    /// values again. A name that no level has gives High.
    /// </summary>
    private static Quality LevelOf(Quality quality) => Quality.Find(quality.Name) ?? Quality.High;

    private void Choose(int level)
    {
        Keeper.Quality = Quality.Levels[level];
        // The rows below still hold the values of the level before.
        Refill();
    }

    /// <summary>Marks no level if the player has changed single settings.</summary>
    private void MarkLevel() => _levels.SetSilently(Quality.Levels.ToList().IndexOf(Keeper.Quality));

    private void Change(Func<Quality, Quality> change)
    {
        Keeper.Quality = change(Keeper.Quality);
        MarkLevel();
    }

    protected override void Fill()
    {
        var quality = Keeper.Quality;
        var config = Keeper.Config;
        MarkLevel();
        AddHeading("Quality");
        Children.Add(_levels);
        AddSlider("Sharpness", (0.5f, 2f, 0.1f), quality.Scale, Percent, v => Change(q => q with { Scale = v }),
            Keeper.World.Get<Graphics>().ResolutionFactor < 1f ? "Coarser now, so that the game stays smooth" : "");
        AddSlider("View distance", (60f, 600f, 20f), quality.ViewDistance, static v => $"{v:0} m", v => Change(q => q with { ViewDistance = v }));
        // Any detail above that of Low counts as on. Switching on takes the detail of the level,
        // but at least that of Medium, as otherwise the switch would do nothing on Low.
        AddSwitch("Fine shapes", quality.Detail > Quality.Low.Detail, on => Change(q => q with
        {
            Detail = on ? MathF.Max(Quality.Medium.Detail, LevelOf(q).Detail) : Quality.Low.Detail,
        }), "Also on things that are further away");
        AddSwitch("Fine people", config.doHighPolyModels, on => Keeper.Change(c => c.doHighPolyModels = on), "Otherwise simpler also close up, which is faster");
        // Off is stored as distance 0. On brings back the distance of the level, with 7 as the
        // least, so that a level without outlines can still get them.
        AddSwitch("Outlines", quality.OutlineDistance > 0f, on => Change(q => q with { OutlineDistance = on ? MathF.Max(7f, LevelOf(q).OutlineDistance) : 0f }));
        // Size 0 is shown as off whatever SoftShadows says. Since switching off overwrites the
        // size with 0, the other two choices fetch it from the level again.
        AddChoice("Shadows", Shadows, quality.ShadowSize == 0 ? 0 : quality.SoftShadows ? 2 : 1, chosen => Change(q => q with
        {
            ShadowSize = chosen == 0 ? 0 : LevelOf(q).ShadowSize,
            SoftShadows = chosen == 2,
        }));
        AddSwitch("Smooth edges", quality.Multisampling, on => Change(q => q with { Multisampling = on }), "From the next start of the game");

        AddSlider("Spots of paint", (0f, 2000f, 100f), config.MAX_SPLATTER_AMMOUNT, static v => $"{v:0}", v => Keeper.Change(c => c.MAX_SPLATTER_AMMOUNT = (int)v));
        AddSwitch("Round spots", config.hasRoundSplashes, on => Keeper.Change(c => c.hasRoundSplashes = on), "Drops instead of splashes, the older style");

        AddHeading("Window");
        var graphics = Keeper.World.Get<Graphics>();
        // Goes straight to the graphics and not through the keeper. FullScreen notices the
        // difference in its frame and stores it, just as it does after F11.
        AddSwitch(FullScreenName, graphics.IsFullScreen, on => graphics.IsFullScreen = on, "F11 does the same");
        AddSwitch("60 pictures a second", config.TARGET_60_FPS, on => Keeper.Change(c => c.TARGET_60_FPS = on), "Otherwise 40, which spares the machine");
        AddSwitch("Frame counter", config.SHOW_FPS, on => Keeper.Change(c => c.SHOW_FPS = on));
        AddChoice("Colours", [.. GameSettings.Filters.Select(static f => f.Title)], GameSettings.FilterIndexOf(config), chosen => Keeper.Change(c => GameSettings.SetFilter(c, chosen)));
    }
}
