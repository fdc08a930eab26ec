/*
 * Softens a flashing picture by mixing it with the frames before it. Calm shrinks each frame to
 * one pixel per field and lets FlashWatch judge an older small picture. It then returns either the
 * frame itself or the mixture, which this object owns.
 */
using System.Numerics;

namespace Kobura.Engine;

internal sealed class FlashDamper(FilterPainter painter) : IDisposable
{
    private const double BlendSeconds = 0.5d;

    private readonly FlashWatch _watch = new();
    private readonly byte[] _fields = new byte[FlashWatch.Columns * FlashWatch.Rows * 4];

    // Each small picture is read two frames after it was drawn, so that reading doesn't wait for the graphics card.
    private readonly PictureTarget[] _small =
        [.. Enumerable.Range(0, 3).Select(static _ => new PictureTarget(FlashWatch.Columns, FlashWatch.Rows, isFlat: true))];

    private PictureTarget? _mixed;
    private double _mixedAt = double.NegativeInfinity;
    private int _frame;

    public PictureTarget Calm(PictureTarget picture, Vector3 eye, Vector3 way, double now)
    {
        painter.Shrink(picture, _small[_frame++ % _small.Length], _watch.FieldShareFor(eye, now));
        Gl.Read(_small[_frame % _small.Length].Texture, _fields);
        if (!_watch.Look(_fields, way, now))
        {
            // Exp of minus infinity is 0, so the next flashing starts with a share of 1 and shows
            // no old frames.
            _mixedAt = double.NegativeInfinity;
            return picture;
        }

        var before = _mixed;
        var mixed = PictureTarget.Fit(ref _mixed, picture.Width, picture.Height, isFlat: true);
        // The share depends on the time passed: 1/60 s gives about 0.03. A new target has no
        // earlier frame to keep, so it takes the picture whole.
        painter.Mix(picture, mixed, mixed == before ? (float)(1d - Math.Exp((_mixedAt - now) / BlendSeconds)) : 1f);
        _mixedAt = now;
        return mixed;
    }

    public void Dispose()
    {
        _mixed?.Dispose();
        Array.ForEach(_small, static s => s.Dispose());
    }
}
