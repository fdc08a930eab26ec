/*
 * Draws the surprises of the board and works out what they do to a card. Draw rolls for each slot
 * through One, and CardBoard passes the slot's surprise to BonusOf when a card is put there.
 * ComputerBattle goes on with the same Dice, so a changed roll here also changes who begins and
 * what the computer plays.
 */
namespace Kobura.Protocol.Cards;

public static class SlotSurprises
{
    public const string Standard = "STANDARD", Full = "FULL";

    private const int MostExtraDraws = 10;

    public static SurpriseType[] Draw(Dice dice, string mode)
    {
        var drawn = new SurpriseType[CardBoard.Slots];
        for (int counter = 0; counter < drawn.Length; counter++)
        {
            drawn[counter] = One(dice, counter);
            // From the second extra roll on, the counter falls by 2 each time, which narrows the
            // dice's range and makes a surprise likelier.
            for (int i = 0; mode == Full && i < MostExtraDraws && drawn[counter] == SurpriseType.nothing; i++)
            {
                drawn[counter] = One(dice, counter - (2 * i));
            }
        }

        return drawn;
    }

    /// <summary>
    /// On a fire slot a card with fire, luck and bomb gets 4, with fire alone 1, and without fire
    /// -1, or 0 if it is resistant.
    /// </summary>
    public static int BonusOf(TCG_JSONCard card, SurpriseType slot)
    {
        bool luck = card.hasX(SurpriseType.luck), bomb = card.hasX(SurpriseType.bomb), fire = card.hasX(SurpriseType.fire);
        int unprotected = card.hasX(SurpriseType.resistant) ? 0 : 1;
        return slot switch
        {
            SurpriseType.luck => luck ? 2 : 1,
            SurpriseType.bomb => bomb && fire ? 2 : bomb ? 1 : -2 * unprotected,
            SurpriseType.fire => fire && luck && bomb ? 4 : fire ? 1 : -unprotected,
            SurpriseType.lightning => card.hasX(slot) ? (luck ? 2 : 1) : -unprotected,
            _ => 0,
        };
    }

    /// <summary>
    /// A roll from 31 to 57 needs a second roll from 21 to 30 for lightning; otherwise the slot
    /// stays empty.
    /// </summary>
    private static SurpriseType One(Dice dice, int counter) => dice.Next(counter + 120) switch
    {
        <= 10 => SurpriseType.bomb,
        <= 20 => SurpriseType.luck,
        <= 30 => SurpriseType.fire,
        <= 57 when dice.Next(counter + 99) is >= 21 and <= 30 => SurpriseType.lightning,
        _ => SurpriseType.nothing,
    };
}
