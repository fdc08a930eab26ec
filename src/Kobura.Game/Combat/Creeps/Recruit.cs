using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Motions;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>Somebody who follows the player: takes a blaster that lies near her and splashes creeps, as her record says.</summary>
public sealed class Recruit : Component
{
    private const float LookEvery = 0.4f, Reach = 6f, Sight = 11f, NearPlayer = 5f, Pause = 1.1f, FromMouth = 0.45f;

    private SceneObject? _blaster;
    private SceneObject? _enemy;
    private float _untilLook;
    private float _untilShot = Pause;

    public SceneObject Leader { get; set; } = null!;

    public RecruitStyle Style { get; private set; }

    /// <summary>She has something to splash with.</summary>
    public bool IsArmed => _blaster is { IsDestroyed: false };

    private ThirdPersonCharacter Body => Object.Get<ThirdPersonCharacter>()!;

    protected override void OnStart()
    {
        var record = SchoolPeople.RecordOf(Object.Name);
        int style = record?.aiBehavior.recruitStyle ?? -1;
        Style = Enum.IsDefined((RecruitStyle)style) ? (RecruitStyle)style : (RecruitStyle)((record?.id ?? 0) % 3);
    }

    protected override void OnFrame(float seconds)
    {
        _untilShot -= seconds;
        _untilLook -= seconds;
        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            if (Leader.IsDestroyed || Leader.Get<Recruits>()?.Follows(Object) != true)
            {
                Destroy();
                return;
            }

            if (!IsArmed)
            {
                PickUp();
            }

            _enemy = IsArmed ? Find() : null;
            Body.m_CrossbowAim = _enemy is not null;
        }

        if (_enemy is { IsDestroyed: false } enemy)
        {
            var way = (enemy.Transform.Position - Transform.Position) with { Y = 0f };
            if (Object.Get<Animator>()?.GetFloat(PaceMeter.Pace) < 0.3f && way.LengthSquared() > 0.01f)
            {
                Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Angles.Look(way), MathF.Min(1f, seconds * 8f));
            }

            if (_untilShot <= 0f)
            {
                Shoot(enemy);
            }
        }
    }

    protected override void OnDestroy()
    {
        Object.Get<ThirdPersonCharacter>()?.m_CrossbowAim = false;
        Object.Get<ThirdPersonCharacter>()?.m_Crossbow = false;
        if (_blaster is { IsDestroyed: false } thing)
        {
            thing.Transform.SetParent(null);
            thing.Transform.LocalScale = Vector3.One;
            thing.Transform.Position = Transform.Position + new Vector3(0f, 0.4f, 0f);
            Loose.Solidify(thing, true);
            Claims.Leave(thing, Object);
        }
    }

    private void PickUp()
    {
        var near = World.FindAllTagged(AllStaticMemberVariable.Tag.WEAPON_RIFLE)
            .Where(t => Claims.HolderOf(t) is null && t.Get<RigidBody>() is { Enabled: true } && Vector3.Distance(t.Transform.Position, Transform.Position) < Reach)
            .MinBy(t => Vector3.DistanceSquared(t.Transform.Position, Transform.Position));
        if (near is null || Object.Get<Skeleton>()?["RightHand"] is not { } hand || !Claims.Take(near, Object))
        {
            return;
        }

        _blaster = near;
        Loose.Solidify(near, false);
        near.Transform.SetParent(hand, keepWorld: false);
        (near.Transform.LocalPosition, near.Transform.LocalRotation) = (new Vector3(-0.07f, -0.02f, 0.05f), Quaternion.Identity);
        Body.m_Crossbow = true;
        AudioManagerArchive.Instance.PlayAt("audioPickUpObject", Transform.Position);
    }

    /// <summary>The nearest one that she cares about and sees.</summary>
    private SceneObject? Find()
    {
        var (from, within) = Style switch
        {
            RecruitStyle.Guard => (Leader.Transform.Position, NearPlayer),
            RecruitStyle.Patrol => (Transform.Position, Sight * 0.6f),
            _ => (Transform.Position, Sight),
        };
        return World.All<Life>()
            .Where(l => l is { IsOut: false } && (l.Object.Get<Creep>() is not null || l.Object.Get<Puppet>() is { IsDecidedHere: true, IsEnding: false })
                && Vector3.Distance(l.Transform.Position, from) < within && Vector3.Distance(l.Transform.Position, Transform.Position) < Sight)
            .MinBy(l => Vector3.DistanceSquared(l.Transform.Position, Transform.Position))?.Object;
    }

    private void Shoot(SceneObject enemy)
    {
        _untilShot = Pause;
        var mouth = Transform.Position + new Vector3(0f, 0.85f, 0f) + (Transform.Forward * FromMouth);
        var way = Vector3.Normalize(enemy.Transform.Position + new Vector3(0f, 0.4f, 0f) - mouth);
        AudioManagerArchive.Instance.PlayAt("weaponSoundFire/SOUND_PISTOL_1", mouth);
        Object.Get<Animator>()?.Play("shoot", PersonController.Arms, 0.05f);
        if (!World.Get<PhysicsWorld>().Raycast(mouth, way, out var hit, Sight * 1.5f))
        {
            return;
        }

        Splashes.Of(World).Hit(hit.Point - (way * 0.05f), way);
        if (Life.Of(hit.Collider) is { } life && life.Object == enemy)
        {
            life.Take(new Hit(World.Random.Next(3, 10), Leader) { Part = hit.Collider });
        }
    }
}
