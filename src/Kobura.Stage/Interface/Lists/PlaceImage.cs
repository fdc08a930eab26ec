using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>The picture of a place or a thing. It shows an icon until the picture is ready.</summary>
public sealed class PlaceImage(Texture? place, string icon = "map") : Image(place)
{
    protected override void Paint(Painter painter, Style style)
    {
        if (Texture is { Version: 0, Picture: not null })
        {
            Texture.MissedAtRealSeconds = painter.Now;
            painter.DrawPlaceholder(Area, Texture.Name, icon, Ink, Radius);
            return;
        }

        base.Paint(painter, style);
    }
}
