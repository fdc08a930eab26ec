using System.Numerics;
using Kobura.Engine;
using DoColor = Kobura.Stage.Interface.MotionTextManager.DoColor;

namespace Kobura.Stage.Interface;

/// <summary>A text that rises above a person or thing and disappears after some seconds.</summary>
public sealed class RisingText : Component
{
    private const float Lasts = 3.5f;

    private const float Pop = 0.18f;

    private const float Rise = 0.15f;

    private const float MetresPerPoint = 0.003f;

    private const float Headroom = 0.1f;

    private TextLabel _label = null!;
    private float _age;
    private float _above;
    private Vector3 _place;

    public Transform Over { get; set; } = null!;

    /// <summary>To the viewer's right (X) and up (Y).</summary>
    public Vector3 Aside { get; set; }

    public string Text { get; set; } = "";

    public int Size { get; set; } = 40;

    public DoColor Color { get; set; }

    protected override void OnWake()
    {
        _above = Headroom + Over.Object.AllBelow<MeshRenderer>().Where(static r => r.Mesh is not null).Select(Top).Append(Over.Position.Y).Max() - Over.Position.Y;
        _label = Object.Add<TextLabel>(l =>
        {
            (l.Text, l.Color, l.Outline) = (TranslationManager.Instance.Say(Text), MotionTextColors.Of(Color), MotionTextColors.RimOf(Color));
            l.Size = Size * MetresPerPoint;
        });
        Place();
        if (World.First<Camera>()?.Transform is { } eye)
        {
            MakeRoom(eye);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        _age += seconds;
        if (_age >= Lasts)
        {
            Object.Destroy();
            return;
        }

        Place();
    }

    // Once is enough, since all texts rise equally fast.
    private void MakeRoom(Transform eye)
    {
        var settled = new List<Rect> { Seen(eye) };
        foreach (var text in World.All<RisingText>().Where(t => t != this).OrderBy(static t => t._age))
        {
            var area = text.Seen(eye);
            float from = area.Y;
            foreach (var taken in settled.OrderBy(static r => r.Y))
            {
                if (area.Touches(taken))
                {
                    area = area with { Y = taken.Bottom };
                }
            }

            text._above += (area.Y - from) * text.Away(eye);
            text.Place();
            settled.Add(area);
        }
    }

    private float Away(Transform eye) => MathF.Max(0.1f, Vector3.Dot(Transform.Position - eye.Position, eye.Forward));

    /// <summary>Lengths are divided by the distance. Y grows upwards.</summary>
    private Rect Seen(Transform eye)
    {
        var (to, size) = (Transform.Position - eye.Position, _label.Extent / Away(eye));
        return new Rect((Vector3.Dot(to, eye.Right) / Away(eye)) - (size.X / 2f), (Vector3.Dot(to, eye.Up) / Away(eye)) - (size.Y / 2f), size.X, size.Y);
    }

    // A person's usual bounds have room for any pose, so they would put the text too high.
    private static float Top(MeshRenderer renderer) => renderer is SkinnedMeshRenderer { Skeleton: { } skeleton }
        ? renderer.Mesh!.Bounds.Transform(skeleton.Transform.WorldMatrix).Max.Y
        : renderer.WorldBounds.Max.Y;

    private void Place()
    {
        // The text stays at its last place if the person has left the map.
        _place = Over.Object.IsDestroyed ? _place : Over.Position;
        var right = World.First<Camera>() is { } camera ? camera.Transform.Right : Vector3.UnitX;
        Transform.Position = _place + (right * Aside.X) + (Vector3.UnitY * (_above + Aside.Y + (_age * Rise)));
        float size = Math.Clamp(MathF.Min(_age, Lasts - _age) / Pop, 0.01f, 1f);
        Transform.LocalScale = new Vector3(size * (2f - size));
    }
}
