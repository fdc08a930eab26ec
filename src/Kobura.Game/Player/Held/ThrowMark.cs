/*
 * Predicts the flight of a held ball and marks it with dots. Each late frame it either hides the
 * dots or takes the start and speed from Body.Throw and steps along the curve under gravity, one
 * dot a step. The dots are made when a ball is first held, reused in later frames and destroyed
 * with this component.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Shows the path of a ball before the throw, as dots that end at the first obstacle.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class ThrowMark : AvatarPart
{
    private const int DotCount = 20;

    private const float DotScale = 0.08f, LastDotScale = 0.22f;

    private const float SecondsBetweenDots = 0.09f;

    private static readonly Material DotMaterial = new("throw") { Shading = Shading.Unlit, Tint = Color.FromHex("#DC4A86") };

    private static readonly Mesh Dot = Shapes.Ball(0.5f, 1);

    private readonly List<SceneObject> _dots = [];

    protected override void OnDestroy() => _dots.ForEach(static d => d.Destroy());

    protected override void OnLateFrame(float seconds)
    {
        var ball = Body.HeldThing is { } held && held.Get<SphereCollider>() is not null && Engagements.Can(Bars.View) ? held : null;
        if (ball is null)
        {
            _dots.ForEach(static d => d.ActiveSelf = false);
            return;
        }

        while (_dots.Count < DotCount)
        {
            // The dots aren't a part of the avatar, since they would change its measured size.
            var dot = World.Create("ThrowMark");
            dot.Add<MeshRenderer>(static r => (r.Mesh, r.Material, r.CastsShadow) = (Dot, DotMaterial, false));
            _dots.Add(dot);
        }

        var physics = World.Get<PhysicsWorld>();
        var (at, speed) = Body.Throw(ball);
        bool isFree = true;
        SceneObject? last = null;
        foreach (var dot in _dots)
        {
            // Speed is raised after the move, so the gravity term covers the gain within the step.
            // Twenty steps of 0.09 make 1.8 seconds of flight.
            var next = at + (speed * SecondsBetweenDots) + (physics.Gravity * (SecondsBetweenDots * SecondsBetweenDots / 2f));
            speed += physics.Gravity * SecondsBetweenDots;
            dot.ActiveSelf = isFree;
            (dot.Transform.Position, dot.Transform.LocalScale) = (next, new Vector3(DotScale));
            // Runs before the sight test: if the stretch to the fourth dot is blocked, that dot
            // still shows and becomes the large one, and the fifth is hidden.
            last = isFree ? dot : last;
            isFree = isFree && physics.CanSee(at, next);
            at = next;
        }

        last!.Transform.LocalScale = new Vector3(LastDotScale);
    }
}
