using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Poses;

namespace Kobura.Game.Social.Contests;

/// <summary>Shows nothing but the looks of a contest, with a flying camera and a way back.</summary>
public sealed partial class ContestView : Screen
{
    public override ScreenKind Kind => ScreenKind.Hud;

    public required FreeCamera Eye { get; init; }

    protected override void OnFrame(float seconds)
    {
        if (World.Input.WasPressed(Key.Escape) || World.Input.WasPressed(Key.PadEast))
        {
            Close();
        }
    }

    protected override void OnDestroy()
    {
        Eye.Object.Destroy();
        base.OnDestroy();
    }

    private void TakePicture() => PhoneCameraManager.Instance.TakePicture(Eye.Object.Get<Camera>()!);
}
