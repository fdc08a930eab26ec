/*
 * Makes a follower fight for their leader. Every 0.4 seconds OnFrame checks that the student still
 * follows, picks up a blaster if needed and chooses an enemy; between checks it turns to that
 * enemy and shoots when the pause is over. HeldBlaster handles the weapon, while Shoot here
 * decides about damage and credits it to the leader. Leader must be set before the first frame,
 * and OnDestroy gives the blaster back.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Combat;

/// <summary>Lets a student who follows the player fight with a blaster that lies nearby.</summary>
public sealed class Recruit : Component
{
    private const float CheckSeconds = 0.4f, ShotPauseSeconds = 1.1f;

    private const float SightMetres = 11f, GuardMetres = 5f;

    /// <summary>
    /// The upper limit is excluded by Random.Next, so a shot does 3 to 9.
    /// </summary>
    private const int LeastDamage = 3, DamageLimit = 10;

    private HeldBlaster _blaster = null!;
    private SceneObject? _enemy;
    private float _secondsToCheck;
    private float _secondsToShot = ShotPauseSeconds;

    public SceneObject Leader { get; set; } = null!;

    public RecruitStyle Style { get; private set; }

    public bool IsArmed => _blaster.IsThere;

    private ThirdPersonCharacter Body => Object.Get<ThirdPersonCharacter>()!;

    protected override void OnWake() => _blaster = Object.GetOrAdd<HeldBlaster>();

    protected override void OnStart()
    {
        var record = SchoolPeople.RecordOf(Object.Name);
        int style = record?.aiBehavior.recruitStyle ?? -1;
        // Without a valid stored style, the id picks one, so a person keeps the same style each
        // time: id 7 gives 1, Guard. Without a record it is 0, Patrol.
        Style = Enum.IsDefined((RecruitStyle)style) ? (RecruitStyle)style : (RecruitStyle)((record?.id ?? 0) % 3);
    }

    protected override void OnFrame(float seconds)
    {
        _secondsToShot -= seconds;
        _secondsToCheck -= seconds;
        if (_secondsToCheck <= 0f)
        {
            _secondsToCheck = CheckSeconds;
            if (Leader.IsDestroyed || Leader.Get<Recruits>()?.Follows(Object) != true)
            {
                // Leads to OnDestroy, which ends the aiming pose and frees the blaster for others.
                Destroy();
                return;
            }

            if (!IsArmed)
            {
                _blaster.PickUp();
            }

            _enemy = IsArmed ? Find() : null;
            Body.m_CrossbowAim = _enemy is not null;
        }

        // The enemy was chosen up to 0.4 seconds ago and may be gone by now.
        if (_enemy is { IsDestroyed: false } enemy)
        {
            var way = (enemy.Transform.Position - Transform.Position) with { Y = 0f };
            // Turns the body only at a slow pace, so that it doesn't work against walking. Within
            // 10 cm the direction is too uncertain to turn to.
            if (Object.Get<Animator>()?.GetFloat(PaceMeter.Pace) < 0.3f && way.LengthSquared() > 0.01f)
            {
                // Closes a share of the remaining angle, 16% in a frame of 0.02 seconds. The limit
                // of 1 prevents turning too far in a long frame.
                Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Angles.Look(way), MathF.Min(1f, seconds * 8f));
            }

            if (_secondsToShot <= 0f)
            {
                Shoot(enemy);
            }
        }
    }

    protected override void OnDestroy()
    {
        Object.Get<ThirdPersonCharacter>()?.m_CrossbowAim = false;
        _blaster.LayDown();
    }

    private SceneObject? Find()
    {
        // A guard measures from the leader, the other styles from themselves. The second distance
        // check below still keeps a guard's targets within 11 m of the guard.
        var (from, within) = Style switch
        {
            RecruitStyle.Guard => (Leader.Transform.Position, GuardMetres),
            RecruitStyle.Patrol => (Transform.Position, SightMetres * 0.6f),
            _ => (Transform.Position, SightMetres),
        };
        return World.All<Life>()
            .Where(l => l is { IsOut: false } && (l.Object.Get<Creep>() is not null || l.Object.Get<Puppet>() is { IsEnding: false, Left: > 0 })
                && Vector3.Distance(l.Transform.Position, from) < within && Vector3.Distance(l.Transform.Position, Transform.Position) < SightMetres)
            .MinBy(l => Vector3.DistanceSquared(l.Transform.Position, Transform.Position))?.Object;
    }

    private void Shoot(SceneObject enemy)
    {
        _secondsToShot = ShotPauseSeconds;
        // The ray returns the first thing it meets, so anything between blaster and enemy takes
        // the shot without damage. The pause has begun even then.
        if (_blaster.Shoot(enemy.Transform.Position + new Vector3(0f, 0.4f, 0f)) is { } met && Life.Of(met) is { } life && life.Object == enemy)
        {
            HitWithPaint.HitTargets(World, Leader, [new Shot(met, life, World.Random.Next(LeastDamage, DamageLimit))], cuts: false);
        }
    }
}
