namespace Kobura.Game.Player;

// While something holds the player, only the buttons that end the present action stay usable.
public sealed partial class ActionMenu
{
    private bool _isHeld;

    /// <summary>Disables the fixed buttons while an invitation waits for an answer.</summary>
    public void disableForPairGame() => Bar.Allow(false, "CRAWL", "RETURN", "JUMP", "QUICK");

    public void enableAfterPairGame() => Bar.Allow(true, "CRAWL", "RETURN", "JUMP", "QUICK");

    protected override void OnFrame(float seconds)
    {
        var own = Engagements.Own;
        Offer("CANCEL", own?.HasEndButton("CANCEL") == true);
        Offer("DROP", own?.Object.Get<Hands>()?.TextOf("MenuDROP") is not null);
        if (_isHeld != (own?.IsHeld == true))
        {
            _isHeld = !_isHeld;
            Bar.Allow(!_isHeld, ["CRAWL", "RETURN", "JUMP", "QUICK", .. PageButtons]);
        }

        void Offer(string way, bool isOpen)
        {
            if (Bar.IsOffered(way) != isOpen)
            {
                Bar.Offer(way, isOpen);
            }
        }
    }
}
