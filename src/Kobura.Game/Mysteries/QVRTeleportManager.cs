/*
 * Lists the teleport spots of the loaded story document and takes the player's own avatar to the
 * one that is pressed. The pause menu leads here through a row that shows only in the scene named
 * by QuessaQvrRemake.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Mysteries;

[Screen("mystery-places")]
public sealed class QVRTeleportManager : SideMenu
{
    private static readonly MenuDoor Entrance = new("mystery-places", "Places you know", "place");

    [Listed(Order = 43)]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button(Entrance.Title, () => Open(pause.World, Entrance), icon: Entrance.Icon)
    {
        Name = Entrance.Screen, Visible = pause.World.ActiveScene.Name == QuessaQvrRemake.Name,
    });

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override bool IsShort => true;

    protected override Widget Content()
    {
        // Without the story component or its document the list is empty, and only the caption for
        // that case is shown.
        var spots = World.First<InitStuffForStoryModeQVR>()?.Document?.teleportLocations ?? [];
        var rows = new Column { Gap = 8f, Children = { new Label(spots.Count > 0 ? "Go where you have been" : "You know no other place yet", Roles.Caption) } };
        rows.Children.Add(spots.Select(s => new Button(s.name, () => Go(s), Roles.Item, Entrance.Icon) { Name = "go-" + s.name, TextAlign = Align.Start }));
        return rows;
    }

    private void Go(QVRJSONStoryModeItemTeleportSpot spot)
    {
        if (Avatar.Own(World)?.Object is { } player)
        {
            player.Get<Sitter>()?.SetDown();
            // Only the turn about the vertical axis comes from the spot, so the player arrives
            // upright.
            player.Transform.SetPositionAndRotation(new Vector3(spot.px, spot.py, spot.pz), Angles.ToRotation(0f, spot.ry, 0f));
        }

        // Both menus close even when there was no avatar to move.
        Close();

        Interface.Screen<PauseMenu>()?.Close();
    }
}
