namespace Kobura.Game.Player;

/// <summary>Which buttons the player may use while busy with something or somebody.</summary>
public sealed partial class ActionMenu
{
    /// <summary>The player is free: all buttons, and nothing to cancel or to put down.</summary>
    public void enableEverything()
    {
        Bar.Allow(true, "CRAWL", "RETURN", "JUMP", "QUICK", "V1", "V2", "V3", "V4");
        Bar.Offer("CANCEL", false);
        Bar.Offer("DROP", false);
    }

    /// <summary>The player is carrying, carried, pushing, sliding or using a thing: Cancel is the way out.</summary>
    public void disableEverything()
    {
        Bar.Allow(false, "CRAWL", "RETURN", "QUICK", "V1", "V2", "V3", "V4");
        Bar.Offer("CANCEL", true);
    }

    /// <summary>An invitation runs: only the buttons that answer it stay.</summary>
    public void disableForPairGame() => Bar.Allow(false, "CRAWL", "RETURN", "JUMP", "QUICK");

    public void enableAfterPairGame() => Bar.Allow(true, "CRAWL", "RETURN", "JUMP", "QUICK");

    public void disableCancel() => Bar.Allow(false, "RETURN", "CRAWL");

    public void enableCancel() => Bar.Allow(true, "RETURN", "CRAWL");

    public void setAllButtonsActive(bool VALUE) => Bar.Allow(VALUE, "V1", "V2", "V3", "V4");

    public void showDrop() => Bar.Offer("DROP", true);

    /// <summary>True while the player is busy with something that Cancel ends.</summary>
    public bool isMakeEnabled() => Bar.IsOffered("CANCEL");
}
