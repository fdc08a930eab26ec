using Kobura.Engine;

namespace Kobura.Game.Interface.Lists;

/// <summary>A picture that is fetched when it comes into view. Until then its place shimmers; if it can't be had, an icon stands there.</summary>
public sealed class FetchedPicture(PictureSource? source, string icon) : Image
{
    protected override void Paint(Painter painter, Style style)
    {
        if (Texture is null)
        {
            bool isBroken = source is null;
            Texture = source is null ? null : Interface!.World.Get<PictureCache>().Find(source, out isBroken);
            if (Texture is null && isBroken)
            {
                painter.Icon(icon, Area.Center, MathF.Min(56f, Area.Height * 0.5f), Ink);
                painter.ChangeAt(painter.Now + PictureCache.Patience);
            }
            else if (Texture is null)
            {
                Shimmer(painter);
            }
        }

        base.Paint(painter, style);
    }

    /// <summary>A light that wanders to the right.</summary>
    private void Shimmer(Painter painter)
    {
        const float Faint = 0.06f, Light = 0.12f;
        painter.KeepMoving();
        var (left, right) = (Shade(0f), Shade(0.3f));
        painter.Gradient(Area, left, right, right, left, Radius);

        Color Shade(float late) => Ink.WithAlpha(Faint + (Light * (0.5f + (0.5f * MathF.Sin((float)(((painter.Now * 0.7d) - late) % 1d) * MathF.Tau)))));
    }
}
