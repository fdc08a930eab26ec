/*
 * Shows the guide as one long page that scrolls. Content makes a heading from each block of the
 * text table and a label from each of its lines. The attributes describe the menu's door, and a
 * listed row opens the same screen from the pause menu.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>The player's guide, which the server also shows in a browser.</summary>
[Screen("help")]
[MenuDoor("Help", "info", "How everything works, page by page", Order = 65)]
public sealed class HelpMenu : SideMenu
{
    /// <summary>
    /// The door made here must carry the same screen name as the Screen attribute, "help", to lead
    /// to this menu.
    /// </summary>
    [Listed(Order = 50)]
    private static readonly PauseRow PauseMenuButton = new(static pause =>
        new Button("Help", () => Open(pause.World, new MenuDoor("help", "Help", "info")), icon: "info") { Name = "help" });

    protected override string Title => "Help";

    protected override string Icon => "info";

    protected override Widget Content()
    {
        var text = new Column { Gap = 8f };
        foreach (var page in TextTable.Read("guide", "server").Blocks)
        {
            // The first heading stands at the top without a gap; each later one keeps 14 units
            // from the text before it.
            float above = text.Children.Count > 0 ? 14f : 0f;
            text.Children.Add(new Label(page.About, Roles.Heading) { Margin = new Edges(0f, above, 0f, 0f) });
            text.Children.Add(page.Lines.Select(static line => new Label(line.Text)));
        }

        return new ScrollView { Name = "text", Children = { text } };
    }
}
