using Kobura.Engine;
using Kobura.Game.Rides;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>
/// The action menu of a map: a page with four buttons, some fixed buttons, and a list to choose from. A button of the page runs the method that is
/// marked for it with <see cref="MenuActionAttribute"/> or <see cref="MenuRowsAttribute"/>. Without such a method it leads to a page, or is hidden.
/// </summary>
[PartOf(Home.Map, Order = 1)]
public sealed partial class ActionMenu : Manager<ActionMenu>
{
    public const string UsualPage = "NONE";

    public static readonly IReadOnlyList<string> PageButtons = ["V1", "V2", "V3", "V4"];

    public string HomePage => Avatar.Own(World)?.Object.Get<Rider>()?.SteeredRide?.Page is { Length: > 0 } riding ? riding
        : Avatar.Own(World)?.Object.Get<Hands>()?.ActiveThing?.Page is { Length: > 0 } held ? held : UsualPage;

    public ActionPage Page { get; private set; } = ActionPage.Of(UsualPage)!;

    public ActionBar Bar { get; private set; } = null!;

    public Action? ActionOf(string button) =>
        Page.AnsweredAs.Select(name => MenuMarks.ActionOf(this, name, button)).FirstOrDefault(static a => a is not null) ?? WayOf(button);

    public void Press(string button)
    {
        World.Interface.Screen<MapHud>()?.HideKnownHint("Menu" + button);
        switch (button)
        {
            case "JUMP":
                Avatar.Own(World)?.Object.Get<Jumping>()?.Jump();
                break;
            case "CRAWL":
                Avatar.Own(World)?.Object.Get<Crawling>()?.Toggle();
                break;
            case "CANCEL":
                Engagements.Own?.PressEndButton(button);
                break;
            case "DROP":
                Avatar.Own(World)?.Object.Get<Hands>()?.PutDown();
                break;
            case "RETURN":
                Enter(Page.Key == HomePage ? UsualPage : HomePage);
                break;
            case "QUICK":
                if (IsListOpen)
                {
                    CloseList();
                }
                else
                {
                    ShowList("All pages", AllPages);
                }

                break;
            default:
                ActionOf(button)?.Invoke();
                break;
        }
    }

    protected override void OnWake()
    {
        base.OnWake();
        Bar = Object.Add<ActionBar>(b => b.Menu = this);
    }

    protected override void OnStart() => Enter(UsualPage);
}
