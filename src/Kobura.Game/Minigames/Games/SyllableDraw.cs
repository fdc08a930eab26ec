namespace Kobura.Game.Minigames;

/// <summary>
/// Chooses by lot the syllables on the panes of a bridge, and the one pane in each row that doesn't break. The same dice and seed give the same
/// result.
/// </summary>
public sealed class SyllableDraw
{
    private const int Columns = 4;

    private const int BitsPerSyllable = 8;

    public SyllableDraw(SharedDice dice, int seed, int rows)
    {
        (Syllables, HoldingColumns) = (new int[rows * Columns], new int[rows]);
        int shift = (int)(Math.Abs(Math.Sin(seed)) * 100d);
        int tries = 0;
        for (int pane = 0; pane < Syllables.Length; pane++)
        {
            tries = pane % Columns == 0 ? 0 : tries;
            int syllable = pane + dice.CountZeros(BitsPerSyllable) + shift;
            while (syllable >= Minigames.Syllables.Readings.Length - 1)
            {
                syllable = (int)(syllable / 1.75d);
            }

            var before = Syllables.AsSpan((pane / Columns * Columns)..pane);
            for (; before.Contains(syllable); tries++)
            {
                int other = dice.CountZeros(BitsPerSyllable) + pane + tries;
                syllable = other < Syllables.Length ? other : (int)(other / 1.2f);
            }

            Syllables[pane] = syllable;
        }

        for (int row = 0; row < rows; row++)
        {
            HoldingColumns[row] = dice.CountZeros(Columns) % Columns;
        }
    }

    /// <summary>Number of the syllable on each pane, row by row.</summary>
    public int[] Syllables { get; }

    public int[] HoldingColumns { get; }
}
