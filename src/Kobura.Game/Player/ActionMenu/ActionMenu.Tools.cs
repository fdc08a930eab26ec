/*
 * Lists the carried tools with a row for empty hands and one for laying all down; choosing a tool
 * or empty hands goes through Hold.
 */
using Kobura.Game.Combat;

namespace Kobura.Game.Player;

/// <summary>The list of tools that the player carries.</summary>
public sealed partial class ActionMenu
{
    /// <summary>Opens or closes it.</summary>
    public void doFightWeapons() => ToggleList("Tools", () =>
    [
        .. WeaponCarryManager.Instance.All.Select(tool => new ActionRow(tool.Title, () => Hold(tool), "hand")),
        new ActionRow("Empty hands", () => Hold(null), "close"),
        new ActionRow("Lay all down", () => UIOptions.Instance.uiButtonDynamicOptions("DROP_WEAPON"), "down"),
    ]);

    /// <summary>
    /// Null means empty hands. UNARMED is sent first in both cases, before Take.
    /// </summary>
    private void Hold(CarriedTool? tool)
    {
        UIOptions.Instance.uiButtonDynamicOptions("UNARMED");
        WeaponCarryManager.Instance.Take(tool);
        CloseList();
    }
}
