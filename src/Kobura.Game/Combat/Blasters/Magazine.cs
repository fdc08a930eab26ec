/*
 * Counts the shots of a lent blaster. Loaded is part of Total, so each shot lowers both.
 */
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>The shots left in a blaster of the paint range.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Magazine : AvatarPart
{
    private const int MagazineShots = 40, StartShots = 200;

    public int Loaded { get; private set; } = MagazineShots;

    /// <summary>Includes the loaded shots.</summary>
    public int Total { get; private set; } = StartShots;

    public void Add(int shots) => Total += shots;

    public void Refill() => (Loaded, Total) = Total == 0 ? (MagazineShots, StartShots) : (Loaded, Total);

    public bool Spend()
    {
        if (Total == 0 && EditionHas.PaintFights)
        {
            return false;
        }

        // Total can be 0 here only without paint fights; the stock then starts again at 40 loaded
        // of 200.
        Refill();
        // An empty magazine reloads by itself: with 25 shots left it loads 25, and this shot
        // leaves 24 in both counts.
        Loaded = Loaded == 0 ? Math.Min(MagazineShots, Total) : Loaded;
        (Loaded, Total) = (Loaded - 1, Total - 1);
        return true;
    }
}
