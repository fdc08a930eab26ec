using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Combat;

/// <summary>The blaster in a student's hand.</summary>
public sealed class HeldBlaster : Component
{
    private const float Reach = 6f, FromMouth = 0.45f, Farthest = 16f;

    private const float Falls = 0.12f;

    private const double Pause = 0.5;

    private SceneObject? _blaster;
    private int _shots;
    private byte? _toShow;

    private double _next;

    public bool IsThere => _blaster is { IsDestroyed: false };

    /// <summary>0 for empty hands. Changes with each shot.</summary>
    internal byte Told => (byte)(IsThere ? 1 + (_shots % 100) : 0);

    private Vector3 Mouth => Transform.Position + new Vector3(0f, 0.85f, 0f) + (Transform.Forward * FromMouth);

    internal void PickUp(float reach = Reach)
    {
        var near = World.FindAllTagged(AllStaticMemberVariable.Tag.WEAPON_RIFLE)
            .Where(t => Claims.HolderOf(t) is null && t.Get<RigidBody>() is { Enabled: true } && Vector3.Distance(t.Transform.Position, Transform.Position) < reach)
            .MinBy(t => Vector3.DistanceSquared(t.Transform.Position, Transform.Position));
        if (near is null || Object.Get<Skeleton>()?["RightHand"] is not { } hand || !Claims.Take(near, Object))
        {
            return;
        }

        _blaster = near;
        Loose.Solidify(near, false);
        near.Transform.SetParent(hand, keepWorld: false);
        (near.Transform.LocalPosition, near.Transform.LocalRotation) = (new Vector3(-0.07f, -0.02f, 0.05f), Quaternion.Identity);
        Object.Get<ThirdPersonCharacter>()?.m_Crossbow = true;
        AudioManagerArchive.Instance.PlayAt("audioPickUpObject", Transform.Position);
    }

    internal void LayDown()
    {
        Object.Get<ThirdPersonCharacter>()?.m_Crossbow = false;
        if (_blaster is { IsDestroyed: false } thing)
        {
            thing.Transform.SetParent(null);
            thing.Transform.LocalScale = Vector3.One;
            thing.Transform.Position = Transform.Position + new Vector3(0f, 0.4f, 0f);
            Loose.Solidify(thing, true);
            Claims.Leave(thing, Object);
        }

        _blaster = null;
    }

    internal Collider? Shoot(Vector3 at)
    {
        _shots++;
        var mouth = Mouth;
        var way = Vector3.Normalize(at - mouth);
        AudioManagerArchive.Instance.PlayAt("weaponSoundFire/SOUND_PISTOL_1", mouth);
        Object.Get<Animator>()?.Play("shoot", PersonController.Arms, 0.05f);
        if (!World.Get<PhysicsWorld>().Raycast(mouth, way, out var hit, Farthest))
        {
            return null;
        }

        Splashes.Of(World).Hit(hit.Point - (way * 0.05f), way);
        return hit.Collider;
    }

    internal void Show(byte told) => _toShow = told;

    private void Follow(byte told)
    {
        if (told == 0)
        {
            LayDown();
            return;
        }

        if (!IsThere)
        {
            // For players who join late, the blaster still lies in its old place.
            PickUp(float.PositiveInfinity);
            _shots = told - 1;
        }

        if (told != Told && IsThere)
        {
            Shoot(Mouth + Transform.Forward - new Vector3(0f, Falls, 0f));
            _shots = told - 1;
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (Object.Get<Animator>() is { IsLed: false })
        {
            _toShow = null;
            if (IsThere && Object.Get<Recruit>() is null)
            {
                // Another game controlled the student until now, and the fight is over.
                LayDown();
            }
        }
        else if (_toShow is { } told && World.Time.Now >= _next)
        {
            (_toShow, _next) = (null, World.Time.Now + Pause);
            Follow(told);
        }
    }

    protected override void OnDestroy() => LayDown();
}
