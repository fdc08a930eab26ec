/*
 * Builds the dialog in which a player chooses a blaster: one button per offered tool, with its
 * picture, title, use and four bars. A bar compares the tool with the largest amount among the
 * offered ones, so its length is relative, while its tip gives the real figure. Pressing a button
 * hands its tool to Choose.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

public sealed partial class BlasterPicker
{
    private const float PictureWidth = 150f;

    protected override Widget Build()
    {
        var rows = new Column { Gap = 10f };
        rows.Children.Add(RangeBlasters.Offered.Select(Row));
        return new Frame("Choose a blaster", Close) { Width = 640f, Body = { Children = { rows } } };
    }

    /// <summary>
    /// The tool must have a barrel, and its AimModel must contain an '@', because the part after it
    /// names the picture: "x@y" loads "weaponicons/ui_y".
    /// </summary>
    private Button Row(CarriedTool kind)
    {
        var barrel = kind.Barrel!;
        // Marks damage as counted per beam: three beams of 2 to 10 read "3x2-10" in the tip, while
        // the bar uses 3 * 10 = 30.
        string times = barrel.Beams > 1 ? $"{barrel.Beams}x" : "";
        return new Button("", () => Choose(kind))
        {
            Name = kind.Name,
            Children =
            {
                new Row
                {
                    Gap = 16f,
                    Across = Align.Center,
                    Children =
                    {
                        new Image(World.Catalogue.Asset<Texture>("weaponicons/ui_" + kind.AimModel.Split('@')[1])) { Width = PictureWidth, Height = 64f, Fit = Fit.Contain },
                        new Column
                        {
                            Grow = 1f,
                            Children =
                            {
                                new Label(kind.Title) { Bold = true, Wrap = false },
                                new Label(kind.GoodFor),
                                Line(
                                    Bar("Damage", static k => k.Barrel!.Beams * k.Barrel.DamageLimit, kind, $"Damage: {times}{barrel.LeastDamage}-{barrel.DamageLimit}"),
                                    Bar("Recoil", static k => k.Barrel!.Recoil, kind, $"Recoil: {Number(barrel.Recoil)}")),
                                Line(
                                    Bar("Weight", static k => k.Barrel!.Weight, kind, $"Weight: {Number(barrel.Weight)}"),
                                    Bar("Cooldown", static k => k.PauseSeconds, kind, $"Cooldown: {Number(kind.PauseSeconds)}")),
                            },
                        },
                    },
                },
            },
        };
    }

    private static Row Line(Widget left, Widget right) => new() { Gap = 18f, Children = { left, right } };

    /// <summary>
    /// If the highest recoil on offer is 0.4, a tool with 0.1 fills a quarter of its bar. A full
    /// bar means the most, not the best, as with weight and cooldown.
    /// </summary>
    private static Row Bar(string name, Func<CarriedTool, float> amount, CarriedTool kind, string figure) => new()
    {
        Gap = 8f,
        Grow = 1f,
        Across = Align.Center,
        Tip = figure,
        Children =
        {
            new Label(name, Roles.Caption) { Wrap = false, Width = 76f, LeastTextScale = 0.7f },
            new ProgressBar { Grow = 1f, Height = 6f, Value = amount(kind) / RangeBlasters.Offered.Max(amount) },
        },
    };

    /// <summary>
    /// The invariant culture writes 0.45 with a dot, whatever the system's language.
    /// </summary>
    private static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);
}
