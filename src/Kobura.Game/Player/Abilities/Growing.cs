using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;

namespace Kobura.Game.Player;

/// <summary>Lets an avatar be taller or smaller, step by step. In edition KX sizes far from the usual one are earned.</summary>
[PartOf(Home.Avatar)]
public sealed class Growing : AvatarPart
{
    private const int Step = 5, Usual = 100, Smallest = 25, Largest = 290;

    /// <summary>Loyalty points ever collected that the next step needs, for each tenth away from the usual size.</summary>
    private static readonly int[] ToGrow = [25, 50, 75, 100, 125, 150, 175, 250, 400, 450], ToShrink = [5, 10, 25, 50, 75, 120];

    /// <summary>In hundredths of the usual size.</summary>
    public int Size { get; private set; } = Usual;

    [MenuAction("GROW", "V3", OutsideParties = true)]
    public void Shrink() => Change(-Step, "You can't get any smaller");

    [MenuAction("GROW", "V4", OutsideParties = true)]
    public void Grow() => Change(Step, "You can't grow any taller");

    /// <summary>Shows the avatar in that size, here alone.</summary>
    public void Become(int size)
    {
        size = Math.Clamp(size, Smallest, Largest);
        Transform.LocalScale *= (float)size / Size;
        Size = size;
    }

    private void Change(int by, string refusal)
    {
        int missing = Needed(by) - AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED;
        if (Size + by is < Smallest or > Largest)
        {
            Tell(refusal);
        }
        else if (missing > 0)
        {
            Tell($"Collect {missing} more loyalty points for the next size");
        }
        else if (World.Do(new BeOfSize(Size + by)))
        {
            Tell(Size == Usual ? "You have your usual size" : $"Size: {Size} percent");
            if (Size == Usual)
            {
                AudioManagerArchive.Instance.playAudioSucess();
            }
        }
    }

    private int Needed(int by)
    {
        int away = (Size - Usual) * Math.Sign(by);
        int[] table = by > 0 ? ToGrow : ToShrink;
        return AllStaticMemberVariable.NOT_KX || away < 0 ? 0 : table[Math.Min(away / 10, table.Length - 1)];
    }
}
