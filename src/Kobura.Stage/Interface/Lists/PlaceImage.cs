using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>The picture of a place. It shimmers until the picture has been taken.</summary>
public sealed class PlaceImage(Texture? place) : Image(place)
{
    protected override void Paint(Painter painter, Style style)
    {
        // Those pictures begin as a plain sky.
        if (Texture is { Version: 0, Picture: not null })
        {
            painter.Shine(Area, Ink, Radius);
            return;
        }

        base.Paint(painter, style);
    }
}
