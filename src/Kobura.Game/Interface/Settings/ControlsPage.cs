using Kobura.Engine;

namespace Kobura.Game.Interface;

/// <summary>The camera in maps, and which key does what.</summary>
public sealed class ControlsPage : SettingsPage
{
    private static readonly string[] Ranges = ["Farthest", "Very far", "Far", "Usual", "Near", "Very near", "Nearest"];

    private static readonly (string Does, string[] Keys)[] Bindings =
    [
        ("Walk", ["W", "A", "S", "D"]),
        ("Run", ["Shift"]),
        ("Jump", ["Space"]),
        ("Sit down, stand up", ["E"]),
        ("Torch", ["F"]),
        ("Look around", ["Right mouse button"]),
        ("Come closer", ["Mouse wheel"]),
        ("See with your own eyes", ["V"]),
        ("Pause, go back", ["Esc"]),
        ("Full screen", ["F11"]),
    ];

    public ControlsPage(SettingsKeeper keeper)
    {
        var config = keeper.Config;
        AddHeading("Camera");
        AddSlider("Speed", (6f, 60f, 2f), config.cameraRotationSpeed, static v => $"{v:0}", v => keeper.Change(c => c.cameraRotationSpeed = v));
        AddSwitch("Reversed", config.reverseCameraMovement, on => keeper.Change(c => c.reverseCameraMovement = on));
        int range = Math.Clamp(config.cameraCloseUp, GameSettings.Farthest, GameSettings.Closest) - GameSettings.Farthest;
        AddChoice("Distance", Ranges, range, chosen => keeper.Change(c => c.cameraCloseUp = chosen + GameSettings.Farthest));

        AddHeading("Keys");
        foreach (var (does, keys) in Bindings)
        {
            var row = new Row { Gap = 6f };
            foreach (string key in keys)
            {
                row.Children.Add(new Label(key, Roles.Tip));
            }

            Children.Add(new SettingRow(does, row) { MinHeight = 38f });
        }
    }
}
