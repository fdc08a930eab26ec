using Kobura.Game.Foundation;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>What is left in a range blaster. It fills up by itself: nobody ever runs dry.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Magazine : AvatarPart
{
    private const int Size = 40, Stock = 200;

    public int Loaded { get; private set; } = Size;

    /// <summary>What is loaded counts too.</summary>
    public int Total { get; private set; } = Stock;

    public void Add(int shots) => Total += shots;

    public void Spend()
    {
        Total = Total == 0 ? Stock : Total;
        Loaded = Loaded == 0 ? Math.Min(Size, Total) : Loaded;
        (Loaded, Total) = (Loaded - 1, Total - 1);
    }
}
