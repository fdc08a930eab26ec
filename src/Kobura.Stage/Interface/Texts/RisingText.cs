/*
 * Shows one text above a target in the world, lets it rise for 3.5 seconds and then destroys its
 * object. OnWake measures the target once, creates the label and lifts older texts out of the way.
 * OnLateFrame then ages the text and places it anew, so it follows the target. The properties have
 * to be set before waking: the height, label text, size and colour are taken only then.
 */
using System.Numerics;
using Kobura.Engine;
using DoColor = Kobura.Stage.Interface.MotionTextManager.DoColor;

namespace Kobura.Stage.Interface;

public sealed class RisingText : Component
{
    private const float ShownSeconds = 3.5f;

    private const float PopSeconds = 0.18f;

    private const float RiseMetresPerSecond = 0.15f;

    private const float MetresPerPoint = 0.003f;

    private const float HeadGapMetres = 0.1f;

    private TextLabel _label = null!;
    private float _ageSeconds;
    private float _heightMetres;
    /// <summary>
    /// Where the target was last seen, so that the text stays there if the target is destroyed.
    /// </summary>
    private Vector3 _lastPosition;

    public Transform Target { get; set; } = null!;

    /// <summary>To the viewer's right (X) and up (Y).</summary>
    public Vector3 OffsetMetres { get; set; }

    public string Text { get; set; } = "";

    public int SizePoints { get; set; } = 40;

    public DoColor Color { get; set; }

    protected override void OnWake()
    {
        // The height is relative to the target's position, so it stays right when the target
        // moves. The appended position gives Max a value if there are no meshes, which leaves only
        // the gap of 0.1.
        _heightMetres = HeadGapMetres + Target.Object.AllBelow<MeshRenderer>().Where(static r => r.Mesh is not null).Select(TopY).Append(Target.Position.Y).Max() - Target.Position.Y;
        _label = Object.Add<TextLabel>(l =>
        {
            (l.Text, l.Color, l.Outline) = (TranslationManager.Instance.Translate(Text), MotionTextColors.Of(Color), MotionTextColors.OutlineOf(Color));
            l.LetterMetres = SizePoints * MetresPerPoint;
        });
        // Must come before MakeRoom, which compares positions in the view.
        Place();
        if (World.First<Camera>()?.Transform is { } eye)
        {
            MakeRoom(eye);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        _ageSeconds += seconds;
        if (_ageSeconds >= ShownSeconds)
        {
            Object.Destroy();
            return;
        }

        Place();
    }

    // Lifts older texts that this one would cover. Once is enough, since all texts rise equally fast.
    private void MakeRoom(Transform eye)
    {
        var settled = new List<Rect> { ViewArea(eye) };
        // Younger texts settle first and stay low, while older ones move above them.
        foreach (var text in World.All<RisingText>().Where(t => t != this).OrderBy(static t => t._ageSeconds))
        {
            var area = text.ViewArea(eye);
            float from = area.Y;
            // From low to high, since lifting the text over one area can push it into the next. Y
            // grows upwards here, so Bottom is the upper edge.
            foreach (var taken in settled.OrderBy(static r => r.Y))
            {
                if (area.Touches(taken))
                {
                    area = area with { Y = taken.Bottom };
                }
            }

            // Lengths in the view are divided by the depth, so they are multiplied back: 0.05 at a
            // depth of 4 lifts the text by 0.2 metres.
            text._heightMetres += (area.Y - from) * text.DepthFrom(eye);
            text.Place();
            settled.Add(area);
        }
    }

    /// <summary>
    /// The least depth of 0.1 keeps the divisions in ViewArea from failing for a text beside or
    /// behind the viewer.
    /// </summary>
    private float DepthFrom(Transform eye) => MathF.Max(0.1f, Vector3.Dot(Transform.Position - eye.Position, eye.Forward));

    /// <summary>The text's area as the viewer sees it. Lengths are divided by the distance, and Y grows upwards.</summary>
    private Rect ViewArea(Transform eye)
    {
        var (to, size) = (Transform.Position - eye.Position, _label.Extent / DepthFrom(eye));
        return new Rect((Vector3.Dot(to, eye.Right) / DepthFrom(eye)) - (size.X / 2f), (Vector3.Dot(to, eye.Up) / DepthFrom(eye)) - (size.Y / 2f), size.X, size.Y);
    }

    // A person's usual bounds have room for any pose, so they would put the text too high.
    private static float TopY(MeshRenderer renderer) => renderer is SkinnedMeshRenderer { Skeleton: { } skeleton }
        ? renderer.Mesh!.Bounds.Transform(skeleton.Transform.WorldMatrix).Max.Y
        : renderer.WorldBounds.Max.Y;

    private void Place()
    {
        _lastPosition = Target.Object.IsDestroyed ? _lastPosition : Target.Position;
        var right = World.First<Camera>() is { } camera ? camera.Transform.Right : Vector3.UnitX;
        Transform.Position = _lastPosition + (right * OffsetMetres.X) + (Vector3.UnitY * (_heightMetres + OffsetMetres.Y + (_ageSeconds * RiseMetresPerSecond)));
        // Grows during the first 0.18 seconds and shrinks during the last. The next line eases
        // this, so 0.5 becomes a scale of 0.75, and the lower bound keeps the scale above zero.
        float size = Math.Clamp(MathF.Min(_ageSeconds, ShownSeconds - _ageSeconds) / PopSeconds, 0.01f, 1f);
        Transform.LocalScale = new Vector3(size * (2f - size));
    }
}
