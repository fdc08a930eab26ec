/*
 * Shows a button for each tool on the player's own belt. It compares the belt with the last drawn
 * state each frame and rebuilds the buttons only after a change.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Combat;

[PartOf(Home.Map)]
[Screen("tool-bar")]
public sealed partial class ToolBar : Screen
{
    private IReadOnlyList<CarriedTool> _shown = [];
    private CarriedTool? _held;

    public override ScreenKind Kind => ScreenKind.Hud;

    protected override void OnFrame(float seconds)
    {
        var belt = EditionHas.ToolBar ? Avatar.Own(World)?.Object.Get<ToolBelt>() : null;
        // Uses _shown from before this frame's rebuild, so the bar appears one frame after the
        // first tool.
        _panel.Visible = belt is not null && _shown.Count > 0 && Interface.Screen<MapHud>() is { IsWhole: true };
        if (belt is null || (_held == belt.InHand && _shown.SequenceEqual(belt.All)))
        {
            return;
        }

        (_shown, _held) = ([.. belt.All], belt.InHand);
        _tools.Children.Clear();
        _tools.Children.Add(
            _shown.Select(t => new Button("", () => belt.Take(t == belt.InHand ? null : t), t == _held ? Roles.Primary : Roles.HudButton, t.Icon)
            {
                Name = "tool-" + t.Name, Tip = t.Title, Width = 46f, Padding = 8f,
            }));
    }
}
