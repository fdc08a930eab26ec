using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using DoColor = Kobura.Game.Interface.MotionTextManager.DoColor;

namespace Kobura.Game.Interface;

/// <summary>A text that pops up above somebody, rises with them and is gone after some seconds.</summary>
public sealed class RisingText : Component
{
    private const float Lasts = 3.5f;
    private const float Pop = 0.18f;
    private const float Rise = 0.15f;
    private const float MetresPerPoint = 0.003f;
    private const float Headroom = 0.1f;

    private float _age;
    private float _above;
    private Vector3 _place;

    public Transform Over { get; set; } = null!;

    /// <summary>Its distance from the usual place: to the viewer's right, up and towards the viewer.</summary>
    public Vector3 Aside { get; set; }

    public string Text { get; set; } = "";

    /// <summary>In points; 40 is usual.</summary>
    public int Size { get; set; } = 40;

    public DoColor Color { get; set; }

    protected override void OnWake()
    {
        _above = Headroom + Over.Object.AllBelow<MeshRenderer>().Where(static r => r.Mesh is not null).Select(Top).Append(Over.Position.Y).Max() - Over.Position.Y;
        Object.Add<TextLabel>(l =>
        {
            (l.Text, l.Color, l.Outline) = (TranslationManager.Instance.Say(Text), MotionTextColors.Of(Color), MotionTextColors.RimOf(Color));
            l.Size = Size * MetresPerPoint;
        });
        Place();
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

    /// <summary>The usual bounds of people leave room for any pose; a text shall stand close above them.</summary>
    private static float Top(MeshRenderer renderer) => renderer is SkinnedMeshRenderer { Skeleton: { } skeleton }
        ? renderer.Mesh!.Bounds.Transform(skeleton.Transform.WorldMatrix).Max.Y
        : renderer.WorldBounds.Max.Y;

    private void Place()
    {
        // Who leaves the map leaves the text behind.
        _place = Over.Object.IsDestroyed ? _place : Over.Position;
        var right = World.First<Camera>() is { } camera ? camera.Transform.Right : Vector3.UnitX;
        Transform.Position = _place + (right * Aside.X) + (Vector3.UnitY * (_above + Aside.Y + (_age * Rise)));
        float size = Math.Clamp(MathF.Min(_age, Lasts - _age) / Pop, 0.01f, 1f);
        Transform.LocalScale = new Vector3(size * (2f - size));
    }
}
