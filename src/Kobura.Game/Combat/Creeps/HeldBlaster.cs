/*
 * Lets a student take a free rifle from the world into the right hand, fire it and lay it down,
 * and repeats this in other games by way of one byte. A controlling script such as Recruit calls
 * PickUp, Shoot and LayDown directly. Elsewhere, Show stores the received byte, and OnFrame passes
 * it to ApplyState, which runs the same three methods until the local state matches.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Combat;

public sealed class HeldBlaster : Component
{
    private const float PickUpMetres = 6f, MuzzleMetres = 0.45f, RangeMetres = 16f;

    private const float RepeatedShotSlope = 0.12f;

    /// <summary>
    /// Spaces out received states: after one is applied, the next waits half a second, and a newer
    /// byte replaces the one that waits.
    /// </summary>
    private const double LeastShotPauseSeconds = 0.5;

    private SceneObject? _blaster;
    /// <summary>
    /// Counts modulo 100 in SharedState, so a held blaster gives 1 to 100 and never the 0 of empty
    /// hands. After 99 shots the byte is 100, after 100 shots it is 1 again.
    /// </summary>
    private int _shots;
    private byte? _receivedState;

    private double _nextShowTime;

    public bool IsThere => _blaster is { IsDestroyed: false };

    /// <summary>0 for empty hands. Changes with each shot.</summary>
    internal byte SharedState => (byte)(IsThere ? 1 + (_shots % 100) : 0);

    private Vector3 Muzzle => Transform.Position + new Vector3(0f, 0.85f, 0f) + (Transform.Forward * MuzzleMetres);

    /// <summary>
    /// Callers check first that no blaster is held, as a second pick-up would replace _blaster
    /// without laying the first one down.
    /// </summary>
    internal void PickUp(float reach = PickUpMetres)
    {
        var near = World.FindAllTagged(AllStaticMemberVariable.Tag.WEAPON_RIFLE)
            .Where(t => Claims.HolderOf(t) is null && t.Get<RigidBody>() is { Enabled: true } && Vector3.Distance(t.Transform.Position, Transform.Position) < reach)
            .MinBy(t => Vector3.DistanceSquared(t.Transform.Position, Transform.Position));
        // The claim comes last, so that a student without a right hand doesn't reserve a blaster
        // that they can't hold.
        if (near is null || Object.Get<Skeleton>()?["RightHand"] is not { } hand || !Claims.TryTake(near, Object))
        {
            return;
        }

        _blaster = near;
        Loose.SetSolid(near, false);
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
            // Detached first, so that the scale and position below no longer depend on the hand.
            thing.Transform.SetParent(null);
            thing.Transform.LocalScale = Vector3.One;
            thing.Transform.Position = Transform.Position + new Vector3(0f, 0.4f, 0f);
            Loose.SetSolid(thing, true);
            Claims.Leave(thing, Object);
        }

        _blaster = null;
    }

    internal Collider? Shoot(Vector3 at)
    {
        _shots++;
        var mouth = Muzzle;
        var way = Vector3.Normalize(at - mouth);
        AudioManagerArchive.Instance.PlayAt("weaponSoundFire/SOUND_PISTOL_1", mouth);
        Object.Get<Animator>()?.Play("shoot", PersonController.ArmsLayer, 0.05f);
        if (!World.Get<PhysicsWorld>().Raycast(mouth, way, out var hit, RangeMetres))
        {
            return null;
        }

        // Moved back 5 cm along the shot, so that the splash starts in front of the surface.
        Splashes.Of(World).Hit(hit.Point - (way * 0.05f), way);
        return hit.Collider;
    }

    internal void Show(byte told) => _receivedState = told;

    private void ApplyState(byte told)
    {
        if (told == 0)
        {
            LayDown();
            return;
        }

        if (!IsThere)
        {
            // For players who join late, the blaster still lies where the student found it, however far away.
            PickUp(float.PositiveInfinity);
            // Takes over the sender's count, so that the check below sees no difference and old
            // shots aren't replayed. With 38 received, _shots becomes 37 and SharedState gives 38.
            _shots = told - 1;
        }

        if (told != SharedState && IsThere)
        {
            // Plays one shot, however many were missed, at a point ahead and slightly below the
            // muzzle. The collider it meets is ignored here, so this repeat deals no damage
            // itself.
            Shoot(Muzzle + Transform.Forward - new Vector3(0f, RepeatedShotSlope, 0f));
            _shots = told - 1;
        }
    }

    protected override void OnFrame(float seconds)
    {
        // While this game controls the student, a waiting state is outdated and must not override
        // what happens here.
        if (Object.Get<Animator>() is { IsLed: false })
        {
            _receivedState = null;
            if (IsThere && Object.Get<Recruit>() is null)
            {
                // Another game controlled the student until now, and the fight is over.
                LayDown();
            }
        }
        else if (_receivedState is { } told && World.Time.Now >= _nextShowTime)
        {
            (_receivedState, _nextShowTime) = (null, World.Time.Now + LeastShotPauseSeconds);
            ApplyState(told);
        }
    }

    protected override void OnDestroy() => LayDown();
}
