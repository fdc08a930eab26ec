using Kobura.Engine;

namespace Kobura.Game.Accounts;

public sealed partial class CloudBackupManager
{
    private readonly Widget _state = new() { MinHeight = 46f };
    private readonly Button _update = new("Back up now", null, Roles.Primary, "upload") { Name = "update-backup" };
    private readonly Button _load = new("Bring it back", null, Roles.Button, "download") { Name = "load-backup" };

    private readonly Button _undo = new("Back to what was here before", null, Roles.Quiet, "undo") { Name = "undo-backup" };

    protected override Widget Content() => new ScrollView
    {
        Children =
        {
            new Column
            {
                Gap = 16f,
                Children =
                {
                    new Label("Your server can keep one copy of what you have: looks, progress, settings, finds and what you built. Photos stay on this machine."),
                    new Panel { Role = Roles.Card, Children = { _state } },
                    Step("Keep it safe", "Replaces the copy on the server by what you have now.", _update),
                    Step("Lost something?", "Replaces what you have on this machine by the copy. The game then starts anew.", _load),
                    _undo,
                },
            },
        },
    };

    private static Column Step(string title, string text, Button button) => new()
    {
        Gap = 6f,
        Margin = new Edges(0f, 8f, 0f, 0f),
        Children = { new Label(title, Roles.Heading), new Label(text, Roles.Caption) { TextSize = 15f, Margin = new Edges(0f, 0f, 0f, 6f) }, button },
    };
}
