/*
 * Lays a strip of ice that takes grip from the local player's legs while they are on it. Lay finds
 * the ground, makes the strip there and gives it a life span, a trigger box and its caster.
 * Entering the trigger lowers the grip and remembers the legs in _slowedLegs; leaving it or
 * disabling the ice goes through Release, which undoes this.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Interactions;

public sealed class Ice : Component
{
    public const float MeltSeconds = 8f;

    private const float IceGripShare = 0.25f;

    private const float MostStepHeightMetres = 0.4f, GroundSearchMetres = 20f;

    private ThirdPersonUserControl? _slowedLegs;

    public SceneObject Caster { get; set; } = null!;

    public static void Lay(SceneObject caster, Vector3 from, Vector3 way, float seconds)
    {
        // The ray starts 0.4 m above the given point and is 20 m long, so it finds ground down to
        // 19.6 m below that point. Without ground no ice appears.
        if (!caster.World.Get<PhysicsWorld>().Raycast(from + (Vector3.UnitY * MostStepHeightMetres), -Vector3.UnitY, out var ground, GroundSearchMetres, Surroundings.Solid))
        {
            return;
        }

        from = ground.Point;
        var ice = ResourceContainer.Instance.Make("AISpellCasts", "SPELL_CASTS", from);
        ice?.Transform.Rotation = Angles.Look(way);
        ice?.Add<Passing>(p => p.LifeSeconds = seconds);
        // Along its own Z axis the box reaches from -0.2 m to 5.2 m, so nearly all of it lies
        // ahead of the starting point.
        ice?.Add<BoxCollider>(static c => (c.IsTrigger, c.Center, c.Size) = (true, new Vector3(0f, 0.5f, 2.5f), new Vector3(1.8f, 1f, 5.4f)));
        ice?.Add<Ice>(i => i.Caster = caster);
    }

    protected override void OnTriggerEnter(Collider other)
    {
        // Each game slows only its own avatar.
        if (_slowedLegs is null && other.Object != Caster && other.Object.Get<Avatar>() is { IsOwn: true } avatar
            && !Prank.IsForbidden(Caster) && avatar.Object.Get<Respite>() is not { IsOn: true } && avatar.Object.Get<ThirdPersonUserControl>() is { } legs)
        {
            bool isImmune = avatar.Object.Get<Protection>()?.KeepsOff(Immune.Ice) == true;
            World.Interface.Notice(isImmune ? "The ice can't hold you" : $"Ice of \"{Caster.Get<Avatar>()?.Name}\"! You get on slowly");
            if (!isImmune)
            {
                // Immune players aren't remembered, so Release gives them no respite.
                _slowedLegs = legs;
                legs.Grip = IceGripShare;
            }
        }
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (other.Object == _slowedLegs?.Object)
        {
            Release();
        }
    }

    /// <summary>
    /// Ice that vanishes under the player must also give the grip back.
    /// </summary>
    protected override void OnDisable() => Release();

    private void Release()
    {
        _slowedLegs?.Grip = 1f;
        _slowedLegs?.Object.Get<Respite>()?.Begin();
        _slowedLegs = null;
    }
}
