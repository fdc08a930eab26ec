/*
 * Asks the PictureCache again in each Paint until it has a texture, so a picture that isn't
 * painted isn't requested. A broken source gives way to FallbackSource, then to FallbackTexture,
 * and last to the icon.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>A picture that is fetched when it comes into view. An icon stands in for a missing one.</summary>
public sealed class FetchedPicture(PictureSource? source, string icon) : Image
{
    public PictureSource? FallbackSource { get; init; }

    public Texture? FallbackTexture { get; init; }

    protected override void Paint(Painter painter, Style style)
    {
        if (Texture is null)
        {
            // Without a source the picture counts as broken from the start, which leads straight
            // to the fallbacks.
            bool isBroken = source is null;
            Texture = source is null ? null : Interface!.World.Get<PictureCache>().Find(source, out isBroken);
            if (isBroken && FallbackSource is not null)
            {
                Texture = Interface!.World.Get<PictureCache>().Find(FallbackSource, out isBroken);
            }

            if (isBroken)
            {
                // Once Texture is set, Paint stops asking, so the source isn't tried again after
                // this.
                Texture ??= FallbackTexture;
            }

            if (Texture is null && isBroken)
            {
                painter.Icon(icon, Area.Center, MathF.Min(56f, Area.Height * 0.5f), Ink);
                // By then Find no longer reports the failure and lets the picture be fetched
                // again.
                painter.ChangeAt(painter.Now + PictureCache.RetrySeconds);
            }
            else if (Texture is null)
            {
                painter.DrawPlaceholder(Area, source!.Key, icon, Ink, Radius);
            }
        }

        base.Paint(painter, style);
    }
}
