/*
 * Offers an on-screen joystick for walking. OnFrame shows it while the setting, the avatar's state
 * and the whole map HUD allow it. The joystick works on the "Movement" axes, which PlayerWish adds
 * to the other sticks.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

[PartOf(Home.Map)]
public sealed class MovementStick : Screen
{
    public override ScreenKind Kind => ScreenKind.Hud;

    private static bool IsJoystickWanted =>
        SaveGame.Instance.newJSON.jsonConfig.controls.showsJoystick && Engagements.Own is { } own && own.Can(Bars.Walking) && !own.Does(Sitter.Kind);

    protected override Widget Build() => new()
    {
        Visible = false,
        Children = { new Joystick("Movement") { Anchor = Anchor.BottomLeft, Margin = new Edges(40f, 0f, 0f, 40f), Width = 150f, Height = 150f } },
    };

    protected override void OnFrame(float seconds)
    {
        bool shows = IsJoystickWanted && Interface.Screen<MapHud>() is { IsWhole: true };
        if (Root.Visible && !shows)
        {
            // The joystick may disappear while the player holds it.
            World.Input.SetAxis("Movement.X", 0f);
            // Otherwise PlayerWish would keep reading the last value and the avatar would walk on.
            // Clearing happens only in the frame of hiding.
            World.Input.SetAxis("Movement.Y", 0f);
        }

        Root.Visible = shows;
    }
}
