using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>What is left in a range blaster. It fills up by itself; only in edition QEV one has to find more.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Magazine : AvatarPart
{
    /// <summary>Shots: in a full magazine, and in all at the beginning.</summary>
    private const int Size = 40, Stock = 200;

    public int Loaded { get; private set; } = Size;

    /// <summary>What is loaded counts too.</summary>
    public int Total { get; private set; } = Stock;

    public void Add(int shots) => Total += shots;

    /// <summary>Takes one shot; false if there is none left.</summary>
    public bool Spend()
    {
        if (Total == 0 && EditionHas.PaintFights)
        {
            return false;
        }

        Total = Total == 0 ? Stock : Total;
        Loaded = Loaded == 0 ? Math.Min(Size, Total) : Loaded;
        (Loaded, Total) = (Loaded - 1, Total - 1);
        return true;
    }
}
