/*
 * Raises, aims and fires the tool in the own avatar's hand. Aim begins an engagement whose
 * callbacks, Raise and Lower, switch the pose, the camera and the trigger. While the tool is
 * raised, OnFrame stops the aiming once it is no longer possible, points the trigger at what the
 * camera looks at, and repeats the shots of a held tool that needs no loading. TryShot keeps the
 * pauses, loads, spends paint and reports the shots to Fired and HitWithPaint.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Combat;

[PartOf(Home.OwnAvatar)]
public sealed class Aiming : AvatarPart
{
    /// <summary>
    /// Has no callbacks yet, as a static field can't refer to one avatar's methods; Aim adds them
    /// to a copy.
    /// </summary>
    private static readonly Engagement Kind = new("aims", Bars.None, Bars.Talking);

    private const float LoadSeconds = 0.8f;

    private const float LeastAimMetres = 1f;

    // Other players' games would miss a shorter press.
    private const double LeastPressSeconds = 0.12;

    /// <summary>
    /// Cleared and refilled at each shot, so a handler of Fired that wants to keep the shots must
    /// copy them.
    /// </summary>
    private readonly List<Shot> _shots = [];
    private SceneObject? _sight;
    private Trigger _trigger = null!;
    private bool _isLoaded;
    private bool _isHeld;
    private double _pausesUntil;
    private double _pressedUntil;

    public event Action<IReadOnlyList<Shot>>? Fired;

    private static FollowCamera? Eye => UIOptions.Instance.mainCamera1?.Object.Get<FollowCamera>();

    private CarriedTool? Tool => Object.Get<ToolBelt>()?.InHand;

    public bool IsRaised => Body.m_CrossbowAim;

    /// <summary>
    /// An empty hand and a tool that needs no loading count as loaded; only for the others does
    /// _isLoaded matter.
    /// </summary>
    public bool IsLoaded => _isLoaded || Tool is not { NeedsLoading: true };

    public void Aim()
    {
        if (IsRaised)
        {
            Stop();
        }
        else if (Tool is { Barrel: not null } && Eye is { } eye)
        {
            eye.View = eye.View == CameraView.Eyes ? CameraView.Eyes : CameraView.Shoulder;
            Engagements.Begin(Kind with { Begins = Raise, Ends = Lower });
            AudioManagerArchive.Instance.playAudioClick3();
        }
    }

    public void Stop() => Engagements.End(Kind);

    [MenuAction("RIFLE", "V3")]
    [MenuAction("BLASTER", "V3")]
    private void LowerIt()
    {
        if (IsRaised)
        {
            Stop();
        }
        else
        {
            Tell("You aren't aiming");
        }
    }

    /// <summary>
    /// The press itself tries one shot at once. Further ones come from OnFrame, and only for tools
    /// that need no loading.
    /// </summary>
    public void Shoot()
    {
        _isHeld = true;
        TryShot();
    }

    protected override void OnStart() => _trigger = Object.Get<Trigger>()!;

    protected override void OnFrame(float seconds)
    {
        if (!IsRaised || Eye is not { } eye)
        {
            return;
        }

        if (eye.View is CameraView.Phone or CameraView.Selfie || Body.isSitting() || Body.m_Swimming || Tool?.Barrel is null || IsBackingOffWithLentTool)
        {
            Stop();
            return;
        }

        ShowOwnHands(eye);
        Object.Get<ToolBelt>()!.ShowLargeTools(false);
        Object.Get<ThirdPersonUserControl>()?.DegreesFromView = 0f;
        _trigger.AimPoint = FindAimPoint(eye.Transform);
        // This can only clear the flag. Once the key is up or the view is barred, it takes a new
        // call of Shoot to fire again.
        _isHeld &= World.Input.IsDown("Strike") && Engagements.OwnCan(Bars.View);

        // A shot at 10.00 s keeps the trigger pulled until 10.12 s, even if the key is let go at
        // once.
        _trigger.IsPulled = World.Time.Now < _pressedUntil || (_isHeld && Tool is { NeedsLoading: false });
        Object.Get<AimSkills>()?.SetSway(Tool.Barrel);
        if (_isHeld && Tool is { NeedsLoading: false })
        {
            TryShot();
        }
    }

    internal void MoveCameraCloser()
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        Eye?.CloseUpMetres = config.AUTO_ON ? Math.Clamp(config.SHOULDER_AWAY, AimSkills.LeastCameraMetres, AimSkills.MostCameraMetres) : 1.7f;
        Eye?.CloseUpAsideMetres = Math.Clamp(config.SHOULDER_ASIDE, AimSkills.LeastSideMetres, AimSkills.MostSideMetres);
    }

    private void Raise()
    {
        Body.m_CrossbowAim = true;
        MoveCameraCloser();
        _trigger.Raise(true);
        Body.m_Animator?.SetFloat("ai/MyShootingNoise", 1f);
        Body.m_Animator?.SetLayerWeight(PersonController.SwayLayer, Tool?.Barrel?.Weight ?? 0f);
    }

    private void Lower()
    {
        // Forgets the held key too, so that raising the tool again doesn't fire by itself.
        Body.m_CrossbowAim = _isHeld = false;
        _trigger.Raise(false);
        Body.m_Animator?.SetFloat("ai/MyShootingNoise", 0f);
        Body.m_Animator?.SetLayerWeight(PersonController.SwayLayer, 0f);
        Object.Get<ToolBelt>()?.ShowLargeTools(true);
        if (Eye is { } eye)
        {
            eye.CloseUpMetres = 0f;
            Object.Get<ThirdPersonUserControl>()?.DegreesFromView = eye.View == CameraView.Shoulder ? null : 0f;
        }

        _sight?.Destroy();
        _sight = null;
    }

    private void ShowOwnHands(FollowCamera eye)
    {
        if (eye.View != CameraView.Eyes)
        {
            _sight?.Destroy();
            _sight = null;
        }
        else if (_sight is null && Tool is { AimModel.Length: > 0 } tool)
        {
            _sight = World.Spawn(tool.AimModel, parent: eye.Transform);
            _sight.Add<Sight>();
        }
    }

    /// <summary>Things between the camera and the avatar don't count.</summary>
    private Vector3 FindAimPoint(Transform eye)
    {
        // Starts the ray level with the avatar: if the avatar is 2 m ahead along the view, the ray
        // begins 2 m in front of the camera. The 0 keeps it from starting behind the camera.
        var from = eye.Position + (eye.Forward * MathF.Max(0f, Vector3.Dot(Transform.Position - eye.Position, eye.Forward)));
        var at = from;
        while (World.Get<PhysicsWorld>().Raycast(at, eye.Forward, out var hit, Trigger.RangeMetres))
        {
            if (hit.Collider.Object != Object)
            {
                // A hit 0.3 m away gives a point 1 m away, so that very near things don't swing
                // the aim.
                return from + (eye.Forward * MathF.Max(LeastAimMetres, Vector3.Distance(from, hit.Point)));
            }

            // The ray has met the avatar itself. It goes on 5 mm further, or it could meet the
            // same surface again.
            at = hit.Point + (eye.Forward * 0.005f);
        }

        return from + (eye.Forward * Trigger.RangeMetres);
    }

    /// <summary>
    /// Without an animator or a tool, the comparison with null is false and the aiming goes on.
    /// </summary>
    private bool IsBackingOffWithLentTool => Body.m_Animator?.GetFloat(PaceMeter.Forward) < -0.2f && Tool?.LentTemplate.Length > 0;

    private void TryShot()
    {
        if (!IsRaised || Tool is not { Barrel: { } barrel } tool || World.Time.Now < _pausesUntil)
        {
            return;
        }

        // Set before the tool is loaded, so loading takes a turn of its own. With a tool that
        // needs it, the first press loads and blocks for 0.8 s, the next one fires and blocks for
        // PauseSeconds, and the one after loads again.
        _pausesUntil = World.Time.Now + (IsLoaded ? tool.PauseSeconds : LoadSeconds);
        if (!IsLoaded)
        {
            _isLoaded = true;
            AudioManagerArchive.Instance.playAudioClick3();
            return;
        }

        _isLoaded = false;
        // Lent tools use up the magazine, not the player's own paints. Dropping _isHeld keeps the
        // notice from coming back after each pause.
        if (tool.LentTemplate.Length > 0 && !Object.Get<Magazine>()!.Spend())
        {
            _isHeld = false;
            Tell("No paint left. Put it away and choose a full one");
            return;
        }

        // Only an own tool that needs no loading spends paint. The strength factor counts for all
        // own tools, and without paint the push below is 1.5 instead of 4.
        var paint = tool.NeedsLoading || tool.LentTemplate.Length > 0 ? null : Object.Get<Paints>()?.Spend();
        int times = tool.LentTemplate.Length > 0 ? 1 : Object.Get<Paints>()?.StrengthFactor ?? 1;
        _trigger.Paint = paint;

        _trigger.Shoot(tool);
        _pressedUntil = World.Time.Now + LeastPressSeconds;
        _shots.Clear();
        // Each beam adds one entry, a miss an empty one, so an index in the list is the beam's
        // number. met counts only hits: for hit, miss, hit DrawDamage gets 1 and then 2.
        for (int i = 0, met = 0; i < barrel.Beams; i++)
        {
            if (!_trigger.FindHit(barrel, i, out var hit, out var way))
            {
                _shots.Add(default);
                continue;
            }

            _trigger.ShowHit(tool, hit, way, paint);
            hit.Collider.Body?.AddImpulse(way * (paint is null ? 1.5f : 4f), hit.Point);
            _shots.Add(new Shot(hit.Collider, Life.Of(hit.Collider), barrel.DrawDamage(World.Random, ++met, paint, times)));
        }

        Fired?.Invoke(_shots);
        HitWithPaint.HitTargets(World, Object, _shots, cuts: Eye?.View == CameraView.Eyes);
    }
}
