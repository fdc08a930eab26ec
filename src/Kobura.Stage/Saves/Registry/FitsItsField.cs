using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>
/// Scales one thing of a group in <see cref="Exhibits"/> to the size of its field, once its model is ready. A particle emitter has no
/// model: its size is the range of its particles.
/// </summary>
internal sealed class FitsItsField : Component
{
    private const float FieldMetres = 0.8f;

    protected override void OnStart()
    {
        float reach = Object.AllBelow<ParticleEmitter>().Select(Reach).DefaultIfEmpty(1f).Max();
        Transform.LocalScale = new Vector3(FieldMetres / reach);
        Transform.LocalPosition = new Vector3(0f, -FieldMetres * 0.3f, 0f);
    }

    protected override void OnLateFrame(float seconds)
    {
        var shown = Object.AllBelow<MeshRenderer>().Where(static r => r.IsLive && r.Mesh is not null).ToArray();
        if (shown.Length == 0)
        {
            return;
        }

        Transform.LocalScale = Vector3.One;
        Transform.LocalPosition = Vector3.Zero;
        var box = Measure(shown);
        if (box.Size.Z > box.Size.X * 1.3f)
        {
            Transform.LocalAngles = new Vector3(0f, 48f, 0f);
            box = Measure(shown);
        }

        float scale = FieldMetres / MathF.Max(box.Size.X, box.Size.Y);
        var offset = box.Center - Transform.Position;
        Transform.LocalScale = new Vector3(scale);
        Transform.LocalPosition = -offset * scale;
        foreach (var part in shown)
        {
            part.CastsShadow = false;
        }

        Enabled = false;
    }

    /// <summary>About how many metres the particles reach. The limit is for weather, which fills a whole map.</summary>
    private static float Reach(ParticleEmitter spray) =>
        MathF.Min(2.4f, MathF.Max(MathF.Max(spray.StartBoxSize.X, spray.StartSpeed * spray.LifeSeconds * 0.8f), spray.EndSize) + spray.StartSize);

    private static Bounds Measure(MeshRenderer[] shown) =>
        shown.Select(static r => r.ModelledBounds).Aggregate(static (a, b) => a.Join(b));
}
