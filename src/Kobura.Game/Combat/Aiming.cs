using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Places;
using Kobura.Game.Npc;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>Aims a tool with the avatar's own eyes and shoots.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Aiming : AvatarPart
{
    private static readonly Engagement Kind = new("aims", Bars.None, Bars.Talking);

    private const float LoadTime = 0.8f;
    private const float Farthest = 60f;

    private SceneObject? _sight;
    private bool _isLoaded;

    private static FollowCamera? Eye => UIOptions.Instance.mainCamera1?.Object.Get<FollowCamera>();

    private CarriedTool? Tool => Object.Get<ToolBelt>()?.InHand;

    /// <summary>False if the tool in the hand has to be loaded before it can shoot.</summary>
    public bool IsReady => _isLoaded || Tool is not { NeedsLoading: true };

    /// <summary>Begins to aim, or stops it.</summary>
    public void Aim()
    {
        if (Body.m_CrossbowAim)
        {
            Stop();
        }
        else if (Tool is { Use: ToolUse.Aim } tool && Eye is { } eye && Engagements.Begin(Kind with { Ends = Lower }))
        {
            Body.m_CrossbowAim = true;
            eye.View = CameraView.Eyes;
            _sight = World.Spawn(tool.Sight, parent: eye.Transform);
            _sight.Add<Sight>();
        }
    }

    /// <summary>Back to the usual view, if the player aims.</summary>
    [MenuAction("RIFLE", "V3")]
    public void Stop() => Engagements.End(Kind);

    private void Lower()
    {
        Body.m_CrossbowAim = false;
        if (Eye is { View: CameraView.Eyes } eye)
        {
            eye.View = CameraView.Shoulder;
        }

        _sight?.Destroy();
        _sight = null;
    }

    /// <summary>Paint flies where the player looks, and whoever it hits finds it funny. What isn't loaded gets loaded instead.</summary>
    public void Shoot()
    {
        if (!Body.m_CrossbowAim || Eye is not { } view || Tool is not { } tool || !Rest(IsReady ? tool.Pause : LoadTime, refusal: ""))
        {
            return;
        }

        if (!IsReady)
        {
            _isLoaded = true;
            AudioManagerArchive.Instance.playAudioClick3();
            return;
        }

        _isLoaded = false;
        var paint = tool.NeedsLoading ? null : Object.Get<Paints>()?.Spend();
        AudioManagerArchive.Instance.PlayAt(tool.Sound, Transform.Position);
        var (eye, way) = (view.Transform.Position, view.Transform.Forward);
        if (World.Get<PhysicsWorld>().Raycast(eye + (way * 0.5f), way, out var hit, Farthest))
        {
            Splashes.Of(World).Hit(hit.Point - (way * 0.05f), way, ColorOf(paint));
            hit.Collider.Body?.AddImpulse(way * (paint == PaintKind.Power ? 4f : 1.5f), hit.Point);
            hit.Collider.Object.Get<StrawBody>()?.FallApart();
            if (hit.Collider.Object.Get<ThirdPersonCharacter>() is { } other)
            {
                other.Laugh();
                other.Object.GetOrAdd<Life>().Take(new Hit(paint == PaintKind.Power ? 6 : World.Random.Next(3, 7), Object));
            }
        }
    }

    /// <summary>Null for any colour.</summary>
    private static Color? ColorOf(PaintKind? paint) => paint switch
    {
        PaintKind.Power => Color.FromHex("#F6FF00"),
        PaintKind.Fire => Color.FromHex("#FF7A3C"),
        PaintKind.Shock => Color.FromHex("#55DEFF"),
        _ => null,
    };

    protected override void OnFrame(float seconds)
    {
        if (Body.m_CrossbowAim && Eye?.View != CameraView.Eyes)
        {
            // The player has chosen another view meanwhile.
            Stop();
        }
    }
}
