using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A colour to choose; whoever can't tell colours apart reads which it is.</summary>
public sealed class ColorButton : Button
{
    private static readonly (string Name, Color Color)[] Names =
    [
        .. new[]
        {
            ("White", "#FFFFFF"), ("Grey", "#8C8C94"), ("Black", "#2C2B36"), ("Brown", "#8A5540"), ("Red", "#DB4A48"), ("Orange", "#F08A3C"), ("Yellow", "#F9CB58"),
            ("Green", "#56A368"), ("Teal", "#3B9A9C"), ("Blue", "#4F82D8"), ("Purple", "#8A63C9"), ("Pink", "#F29AB4"),
        }.Select(static n => (n.Item1, Color.FromHex(n.Item2))),
    ];

    public ColorButton(Color color, Action clicked)
    {
        (Clicked, Role, Padding, Tip) = (clicked, Roles.Tile, 3f, NameOf(color));
        Children.Add(new ColorSpot(color));
    }

    /// <summary>The plain name that comes nearest.</summary>
    public static string NameOf(Color color) => Names.MinBy(n => Way(n.Color.R - color.R) + Way(n.Color.G - color.G) + Way(n.Color.B - color.B)).Name;

    private static int Way(int by) => by * by;
}
