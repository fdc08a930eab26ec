using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

/// <summary>What lies over a map while the player walks it.</summary>
[Screen("map-hud")]
public sealed partial class MapHud : Screen
{
    public override ScreenKind Kind => ScreenKind.Hud;

    protected override void OnFrame(float seconds)
    {
        if (World.Input.WasPressed(Key.Escape))
        {
            Pause();
        }
    }

    private void Pause()
    {
        AudioManagerArchive.Instance.playAudioClick();
        if (Interface.Screen<PauseMenu>() is null)
        {
            Interface.Open<PauseMenu>();
        }
    }
}
