/*
 * Paints a texture, or a Part of it, into the widget's area. MeasureContent asks for a size with
 * the proportions of that part, and Paint then fits the picture to the area it really got. With
 * Slices set, Paint takes the nine-slice way and leaves Fit, Part and Radius unused.
 */
using System.Numerics;

namespace Kobura.Engine;

public class Image : Widget
{
    public Image()
    {
    }

    public Image(Texture? texture) => Texture = texture;

    public Texture? Texture { get; set => Set(ref field, value); }

    public Color Tint { get; set => Set(ref field, value); } = Color.White;

    public Fit Fit { get; set => Set(ref field, value); }

    public float Radius { get; set => Set(ref field, value); }

    /// <summary>
    /// Counted in fractions of the texture, so (0.5, 0, 0.5, 1) is its right half.
    /// </summary>
    public Rect Part { get; set => Set(ref field, value); } = new(0f, 0f, 1f, 1f);

    /// <summary>Borders in pixels of the texture that keep their size while the middle is stretched.</summary>
    public Edges? Slices { get; set => Set(ref field, value); }

    private Vector2 NaturalSize => Texture is null ? Vector2.Zero : new Vector2(Texture.Width * Part.Width, Texture.Height * Part.Height);

    protected override Vector2 MeasureContent(Vector2 room)
    {
        var size = NaturalSize;
        if (size.X <= 0f || size.Y <= 0f)
        {
            return Vector2.Zero;
        }

        // A single fixed side sets the scale and the other side follows. Otherwise the picture
        // shrinks to the room but isn't enlarged: 400 x 200 in a room of 200 x 200 is scaled by
        // 0.5.
        float scale = Width is { } w && Height is null ? w / size.X
            : Height is { } h && Width is null ? h / size.Y
            : MathF.Min(1f, MathF.Min(room.X / size.X, room.Y / size.Y));
        return size * scale;
    }

    protected override void Paint(Painter painter, Style style)
    {
        base.Paint(painter, style);
        if (Texture is null || Area.Width <= 0f || Area.Height <= 0f)
        {
            return;
        }

        if (Slices is { } slices)
        {
            painter.NineSlice(Texture, Area, slices, Tint);
            return;
        }

        var size = NaturalSize;
        var (place, part) = (Area, Part);
        float wide = Area.Width / size.X;
        float high = Area.Height / size.Y;
        if (Fit == Fit.Contain)
        {
            // The smaller ratio lets both sides fit, and the rest of the area stays free on two
            // sides.
            var fitted = size * MathF.Min(wide, high);
            place = new Rect(Area.Center.X - (fitted.X / 2f), Area.Center.Y - (fitted.Y / 2f), fitted.X, fitted.Y);
        }
        else if (Fit == Fit.Cover)
        {
            // Crops the part instead of overflowing the area. For a picture of 100 x 100 in an
            // area of 200 x 100 the ratios are 2 and 1, so the full width and the middle half of
            // the height are shown.
            float most = MathF.Max(wide, high);
            float w = part.Width * wide / most;
            float h = part.Height * high / most;
            part = new Rect(part.X + ((part.Width - w) / 2f), part.Y + ((part.Height - h) / 2f), w, h);
        }

        painter.Image(Texture, place, part, Tint, Radius);
    }
}
