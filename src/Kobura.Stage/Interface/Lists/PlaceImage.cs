using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed class PlaceImage(Texture? place, string icon = "map") : Image(place)
{
    protected override void Paint(Painter painter, Style style)
    {
        // Until the picture is drawn, it is a plain sky.
        if (Texture is { Version: 0, Picture: not null })
        {
            Texture.MissedAtRealSeconds = painter.Now;
            painter.DrawPlaceholder(Area, Texture.Name, icon, Ink, Radius);
            return;
        }

        base.Paint(painter, style);
    }
}
