/*
 * Ties the menu buttons of a dragon ride to the dragon that this game's player steers. V1 walks
 * through the pages, and most other buttons go through Steered, which looks the dragon up at each
 * press. Unmount asks the Rider instead, so it needs no steered dragon.
 */
using Kobura.Game.Player;

namespace Kobura.Game.Rides;

internal static class DragonActions
{
    private const string Page = "RIDE_DRAGON";

    private static readonly string[] Pages = [Page, Page + "/1", Page + "/2", Page + "/3", Page + "/4"];

    /// <summary>
    /// Null if the player has no avatar or steers no dragon; the buttons then do nothing.
    /// </summary>
    private static Dragon? Steered => Avatar.Own(Stage.GameState.World)?.Object?.Get<Rider>()?.SteeredRide as Dragon;

    /// <summary>
    /// Index 4 gives 5 % 5 = 0, back to the first page. A key outside Pages gives -1 + 1 = 0, the
    /// same page.
    /// </summary>
    [MenuAction(Page, "V1")]
    public static void More() => ActionMenu.Instance.Enter(Pages[(Array.IndexOf(Pages, ActionMenu.Instance.Page.Key) + 1) % Pages.Length]);

    [MenuAction(Page, "V2")]
    public static void Unmount() => Avatar.Own(Stage.GameState.World)?.Object?.Get<Rider>()?.GetOff();

    [MenuAction(Page, "V3")]
    public static void Lower() => Steered?.FlyDown();

    [MenuAction(Page, "V4")]
    public static void Higher() => Steered?.FlyUp();

    [MenuAction(Page + "/1", "V2")]
    public static void StopFlying() => Steered?.Land();

    [MenuAction(Page + "/2", "V2")]
    public static void Eat() => Steered?.Do("eat");

    [MenuAction(Page + "/3", "V2")]
    public static void Fire() => Steered?.Do("fire");

    [MenuAction(Page + "/4", "V2")]
    public static void WhipTail() => Steered?.Do("whip");

    [MenuAction(Page + "/4", "V3")]
    public static void Unfreeze() => Steered?.IsStill = false;

    [MenuAction(Page + "/4", "V4")]
    public static void Freeze() => Steered?.IsStill = true;
}
