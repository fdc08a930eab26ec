using Kobura.Game.Player;

namespace Kobura.Game.Rides;

/// <summary>The buttons of the action menu for a dragon's rider. The first button turns to the next page.</summary>
internal static class DragonActions
{
    private const string Page = "RIDE_DRAGON";

    private static readonly string[] Pages = [Page, Page + "/1", Page + "/2", Page + "/3", Page + "/4"];

    private static Dragon? Now => Avatar.Own(Stage.GameState.World)?.Object?.Get<Rider>()?.Steers as Dragon;

    [MenuAction(Page, "V1")]
    public static void More() => ActionMenu.Instance.Enter(Pages[(Array.IndexOf(Pages, ActionMenu.Instance.Page.Key) + 1) % Pages.Length]);

    [MenuAction(Page, "V2")]
    public static void Unmount() => Avatar.Own(Stage.GameState.World)?.Object?.Get<Rider>()?.GetOff();

    [MenuAction(Page, "V3")]
    public static void Lower() => Now?.FlyDown();

    [MenuAction(Page, "V4")]
    public static void Higher() => Now?.FlyUp();

    [MenuAction(Page + "/1", "V2")]
    public static void StopFlying() => Now?.Land();

    [MenuAction(Page + "/2", "V2")]
    public static void Eat() => Now?.Do("eat");

    [MenuAction(Page + "/3", "V2")]
    public static void Fire() => Now?.Do("fire");

    [MenuAction(Page + "/4", "V2")]
    public static void WhipTail() => Now?.Do("whip");

    [MenuAction(Page + "/4", "V3")]
    public static void Unfreeze() => Now?.IsStill = false;

    [MenuAction(Page + "/4", "V4")]
    public static void Freeze() => Now?.IsStill = true;
}
