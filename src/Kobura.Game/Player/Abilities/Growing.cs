/*
 * Changes the size of an avatar in steps of 5%. Shrink and Grow go through Change, which checks
 * the arena, the limits and the loyalty points, and then does a BeOfSize. That deed leads back to
 * Become, which scales the body and, for the player's own avatar, stores the size in OwnSize for
 * KeepsSize to restore.
 */
using Kobura.Game.Combat;
using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

/// <summary>In edition KX, players earn other sizes by loyalty points.</summary>
[PartOf(Home.Avatar)]
public sealed class Growing : AvatarPart
{
    private const int StepPercent = 5, SmallestPercent = 25, LargestPercent = 290;

    /// <summary>Loyalty points to collect before the next step, with one entry for each 10% of difference from the usual size.</summary>
    private static readonly int[] GrowthPoints = [25, 50, 75, 100, 125, 150, 175, 250, 400, 450], ShrinkPoints = [5, 10, 25, 50, 75, 120];

    public int Size { get; private set; } = OwnSize.UsualPercent;

    [MenuAction("GROW", "V3", Custom = Customs.Shortcuts, Repeats = true)]
    public void Shrink() => Change(-StepPercent, "Size 5% decreased", "Smallest Limit reached");

    [MenuAction("GROW", "V4", Custom = Customs.Shortcuts, Repeats = true)]
    public void Grow() => Change(StepPercent, "Size 5% increased", "Highest Limit reached");

    /// <summary>Shows the avatar in a size on this machine only.</summary>
    public void Become(int size)
    {
        size = Math.Clamp(size, SmallestPercent, LargestPercent);
        // Scaling by the ratio keeps other factors in the scale: from 100 to 105 multiplies by
        // 1.05. Size must still hold the old value here, so it is set afterwards.
        Transform.LocalScale *= (float)size / Size;
        Size = size;
        if (IsOwn)
        {
            OwnSize.Instance.Size = size;
        }
    }

    private void Change(int by, string done, string refusal)
    {
        // Zero or less when the player has enough points.
        int missing = NeededPoints(by) - AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED;
        if (by < 0 && Object.Get<ArenaPlayer>() is { IsIn: true })
        {
            Tell("You can't shrink after entering PvP");
        }
        else if (Size + by is < SmallestPercent or > LargestPercent)
        {
            Tell(refusal, MotionTextManager.DoColor.Orange);
        }
        else if (missing > 0)
        {
            Tell("Not enough Total Collected Loyalty Points");
            MotionTextManager.Instance.instentiateTextWithMotion2DupperLeft($"Next Upgrade in {missing} Points", MotionTextManager.DoColor.Orange);
            World.Interface.Notice("The star below your name in the start menu gives you loyalty points");
        }
        else if (World.Do(new BeOfSize(Size + by)))
        {
            Tell(done);
            // Reads the size after the deed, so it relies on Do having run Become already.
            if (Size == OwnSize.UsualPercent)
            {
                AudioManagerArchive.Instance.playImpactReputationGained();
                MotionTextManager.Instance.instentiateTextWithMotion2DupperLeft("Default SCALE!", MotionTextManager.DoColor.Green);
            }
        }
    }

    private int NeededPoints(int by)
    {
        // Positive when the step leads away from the usual size: 20 for growing at 120 or
        // shrinking at 80, and -20 for the way back, which costs nothing.
        int away = (Size - OwnSize.UsualPercent) * Math.Sign(by);
        int[] table = by > 0 ? GrowthPoints : ShrinkPoints;
        // Growing at 120 uses entry 2, so 75 points; at 250, entry 15 does not exist and the last
        // one, 450, applies. The first step away from 100 uses entry 0.
        return AllStaticMemberVariable.NOT_KX || away < 0 ? 0 : table[Math.Min(away / 10, table.Length - 1)];
    }
}
