/*
 * Builds a wooden owl and shows its mood by the way its head faces and by the colour of a lamp on
 * its belly. OnWake puts the parts together once. OnFrame then reads Mood, which other code sets,
 * and eases the head towards the angle for it. The owl itself never changes the mood.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

public sealed class Owl : Component
{
    /// <summary>
    /// The top of the body: its base of 0.3 plus 2.05 for the upper part.
    /// </summary>
    private const float NeckHeight = 2.35f;

    internal static IEnumerable<Prop> Props => [Body, Head, Eyes];

    private static readonly Prop Body = new(static m =>
    {
        m.Paint(Palette.WoodDark).Lathe(Vector3.Zero, [new(1.15f, 0f), new(1.15f, 0.3f), new(0.95f, 0.3f)], 20);
        m.Paint(Palette.Wood).Lathe(new Vector3(0f, 0.3f, 0f), [new(0.8f, 0f), new(1.12f, 0.55f), new(1.1f, 1.2f), new(0.85f, 1.8f), new(0.6f, 2.05f)], 20);
        m.Paint(Palette.Cream).Ball(new Vector3(0f, 1.2f, 0.42f), new Vector3(0.86f, 0.9f, 0.76f), 3);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(Palette.WoodDark).Ball(new Vector3(side * 1.06f, 1.25f, -0.05f), new Vector3(0.2f, 0.78f, 0.5f), 2);
            m.Paint(Palette.Mustard).Ball(new Vector3(side * 0.36f, 0.36f, 0.95f), new Vector3(0.24f, 0.12f, 0.3f), 2);
        }

        // The solid goes on above the neck to cover much of the head, which has no solid of its
        // own.
        m.SolidPost(Vector3.Zero, 2.2f, 3.6f, 2.2f);
    });

    private static readonly Prop Head = new(static m =>
    {
        m.Paint(Palette.Wood).Ball(new Vector3(0f, 0.62f, 0f), new Vector3(1.02f, 0.78f, 0.9f), 3);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(Palette.WoodDark).Rod(new Vector3(side * 0.62f, 1.1f, 0f), new Vector3(side * 0.86f, 1.62f, 0f), 0.24f, 10, 0.02f);
            m.Paint(Palette.Cream).Ball(new Vector3(side * 0.4f, 0.68f, 0.62f), new Vector3(0.42f, 0.42f, 0.26f), 3);
        }

        m.Paint(Palette.Mustard).Rod(new Vector3(0f, 0.5f, 0.86f), new Vector3(0f, 0.3f, 1.12f), 0.13f, 10, 0.02f);
    });

    private static readonly Prop Eyes = new(static m =>
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Paint(Palette.Navy).Ball(new Vector3(side * 0.38f, 0.68f, 0.82f), new Vector3(0.25f, 0.25f, 0.1f), 2);
            m.Paint(Palette.White).Ball(new Vector3((side * 0.38f) + 0.08f, 0.78f, 0.91f), 0.06f, 1);
        }
    });

    private static readonly Mesh Lamp = Shapes.Of(static d => d.Ball(Vector3.Zero, new Vector3(0.5f, 0.5f, 0.26f), 3), "lamp");

    /// <summary>
    /// Each owl needs its own material, since OnFrame changes the tint. The meshes are shared.
    /// </summary>
    private readonly Material _light = new("owl's lamp") { Shading = Shading.Unlit };
    private Transform _head = null!;
    private float _turn;

    public OwlMood Mood { get; set; } = OwlMood.Sings;

    protected override void OnWake()
    {
        // The owl's body always faces the players' starting line. Only its head turns.
        Body.Build(Object.AddChild("Body", default, new(0f, 180f, 0f)));
        _head = Object.AddChild("Head", new Vector3(0f, NeckHeight, 0f)).Transform;
        Head.Build(_head.Object.AddChild("Wood"));
        Eyes.Build(_head.Object.AddChild("Eyes"));
        // The body is turned round, so its belly is on the negative Z side and reaches to -1.18.
        // The lamp reaches to -1.24 and so stands out by 0.06.
        Object.AddChild("Lamp", new Vector3(0f, 1.2f, -0.98f)).Add<MeshRenderer>(r => (r.Mesh, r.Material, r.CastsShadow) = (Lamp, _light, false));
    }

    protected override void OnFrame(float seconds)
    {
        bool looks = Mood is OwlMood.TurnsRound or OwlMood.Looks;
        // An angle of 0 looks away from the players, and 180 looks at them. The head covers about
        // 98% of the turn in one second, at any frame rate.
        _turn += ((looks ? 180f : 0f) - _turn) * (1f - MathF.Exp(-seconds * 4f));
        float sway = Mood == OwlMood.Sings ? 7f * MathF.Sin((float)World.Time.Now * 5f) : 0f;
        _head.LocalAngles = new Vector3(0f, _turn, sway);
        // The colour follows the mood at once, even while the head is still turning.
        _light.Tint = Mood switch { OwlMood.Looks => Palette.Red, OwlMood.Sings => Palette.LeafLight, _ => Palette.Mustard };
    }
}
