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

    private Button Row(CarriedTool kind)
    {
        var barrel = kind.Barrel!;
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
                        new Image(World.Catalogue.Asset<Texture>("weaponicons/ui_" + kind.Sight.Split('@')[1])) { Width = PictureWidth, Height = 64f, Fit = Fit.Contain },
                        new Column
                        {
                            Grow = 1f,
                            Children =
                            {
                                new Label(kind.Title) { Bold = true, Wrap = false },
                                new Label(kind.GoodFor),
                                Line($"Damage: {times}{barrel.Least}-{barrel.Most}", $"Recoil: {Number(barrel.Recoil)}"),
                                Line($"Weight: {Number(barrel.Weight)}", $"Cooldown: {Number(kind.Pause)}"),
                            },
                        },
                    },
                },
            },
        };
    }

    private static Row Line(string left, string right) => new()
    {
        Gap = 12f,
        Children = { new Label(left, Roles.Caption) { Wrap = false, Width = 170f }, new Label(right, Roles.Caption) { Wrap = false } },
    };

    private static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);
}
