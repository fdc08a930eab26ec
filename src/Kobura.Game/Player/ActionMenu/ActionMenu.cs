using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Player;

/// <summary>
/// The action menu of a map: a mode with four buttons, some fixed buttons, and a list to choose from. Other parts of the
/// game put it into a mode by the operations named "make…", and lock its buttons while the player is busy with something.
/// </summary>
[PartOf(Home.Map)]
public sealed partial class ActionMenu : Manager<ActionMenu>
{
    /// <summary>The four buttons whose meaning changes with the mode.</summary>
    public static readonly IReadOnlyList<string> Buttons = ["V1", "V2", "V3", "V4"];

    private readonly Dictionary<(string Mode, string Button), Action> _actions = [];

    /// <summary>What the menu shows now.</summary>
    public ActionPage Page { get; private set; } = ActionPage.Of(NONE)!;

    /// <summary>The present mode word.</summary>
    public string textSelection => Page.Word;

    public ActionBar Bar { get; private set; } = null!;

    public static void AddTo(World world) => world.Create(nameof(ActionMenu)).Add<ActionMenu>();

    /// <summary>
    /// Says what a button does in a mode, or on one page of it. Until somebody says so, the button stays hidden; that is how
    /// a part of the game opens its doors in the menu.
    /// </summary>
    public void Answer(string mode, string button, Action action)
    {
        _actions[(mode, button)] = action;
        Bar.IsStale = true;
    }

    /// <summary>What that button does on the present page; null if nothing.</summary>
    public Action? ActionOf(string button) =>
        Page.AnsweredAs.Select(name => MenuMarks.ActionOf(this, name, button) ?? _actions.GetValueOrDefault((name, button))).FirstOrDefault(static a => a is not null) ?? WayOf(button);

    /// <summary>A press of one of the menu's buttons.</summary>
    public void OnClick_Button(string OPTION)
    {
        switch (OPTION)
        {
            case "JUMP":
                UIOptions.Instance.uiButtonJump();
                break;
            case "CRAWL":
                UIOptions.Instance.toggleCrawl();
                break;
            case "CANCEL":
                make();
                break;
            case "DROP":
                drop();
                break;
            case "RETURN" when !IsHeldByRide:
                makeDefault();
                break;
            case "QUICK" when !IsHeldByRide:
                doQuick();
                break;
            default:
                logic(OPTION);
                break;
        }
    }

    /// <summary>Does what a button stands for in the present mode; nothing if nobody answers it.</summary>
    public void logic(string BUTTON_COMMAND) => ActionOf(BUTTON_COMMAND)?.Invoke();

    protected override void OnWake()
    {
        base.OnWake();
        Bar = Object.Add<ActionBar>(b => b.Menu = this);
        foreach (var (mode, button, act) in Actions)
        {
            Answer(mode, button, () => act(this));
        }
    }

    protected override void OnStart()
    {
        hideSelectionManager();
        makeDefault();
        enableEverything();
        refillLife();
        Protect();
    }

    protected override void OnFrame(float seconds)
    {
        // Whom the player is busy with may leave the game at any time.
        if (tmpAI_NPC is { IsDestroyed: true })
        {
            make();
        }

        Worn?.HasRoom = UIOptions.Instance.thirdPersonCharacter?.HeldThing is null && WeaponCarryManager.Instance.InHand is null;
    }

    protected override void OnDestroy()
    {
        AllStaticMemberVariable.resetGAction();
        AllStaticMemberVariable.IMMUNE_MAGIC = false;
        AllStaticMemberVariable.defaultFACTORY_Y();
    }

    private static bool IsHeldByRide =>
        AllStaticMemberVariable.playerIsCurrentlyDoingStealthKill
        || AllStaticMemberVariable.playerIsCurrentlyDriving
        || AllStaticMemberVariable.MIYANE_RIDES_A_HORSE;
}
