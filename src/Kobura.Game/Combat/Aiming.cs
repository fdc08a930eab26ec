using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>Aims a tool with the avatar's own eyes and shoots.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Aiming : AvatarPart
{
    private static readonly Engagement Kind = new("aims", Bars.None, Bars.Talking);

    private const float LoadTime = 0.8f;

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

    /// <summary>Paint flies where the player looks. What isn't loaded gets loaded instead.</summary>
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
        World.Do(new ShootPaint(view.Transform.Position, view.Transform.Forward, paint is { } kind ? (int)kind : ShootPaint.Plain));
    }

    protected override void OnFrame(float seconds)
    {
        if (Body.m_CrossbowAim && Eye?.View != CameraView.Eyes)
        {
            // The player has chosen another view meanwhile.
            Stop();
        }
    }
}
