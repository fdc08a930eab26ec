/*
 * Makes a glass bridge on which each pane bears a kana and a sign beside each row gives the Latin
 * reading of the one that holds. ChooseHoldingPane makes the draw when it is first asked, and the
 * holding panes, letters and signs all come from that draw. Build then adds the chart and starts
 * WriteAll, which labels the bridge over several frames. WriteAll needs the draw, so
 * ChooseHoldingPane has to be called before it runs.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

public sealed class SyllableBridge(bool isKatakana) : PaneBridge(Rows)
{
    /// <summary>
    /// The number of columns must stay equal to the 4 in SyllableDraw, because WriteAll uses it to
    /// find a pane's syllable: row 2, column 3 is number 2 × 4 + 3 = 11.
    /// </summary>
    private static readonly PanePlan Rows = new(8, 4, 1.3f, 0.8f) { PaneGapMetres = 0.3f, HasBeams = true };

    private static readonly Prop Hiragana = new(static m => PartyGrounds.DrawChart(m, isKatakana: false));
    private static readonly Prop Katakana = new(static m => PartyGrounds.DrawChart(m, isKatakana: true));

    [Listed(Order = 11)]
    private static readonly PartyGame HiraganaGame = new(
        11, "Hiragana bridge", "book", "The sign beside each row says which syllable holds. The board at the start shows them all.",
        220f, DoStats.HIRAGANA_GLASS, static () => new SyllableBridge(isKatakana: false))
    {
        AnnouncementSound = "MiniGamesSound_0038_Hiragana", PrepareModels = Hiragana.Prepare,
    };

    [Listed(Order = 12)]
    private static readonly PartyGame KatakanaGame = new(
        12, "Katakana bridge", "book", "The sign beside each row says which syllable holds. The board at the start shows them all.",
        220f, DoStats.KATAKANA_GLASS, static () => new SyllableBridge(isKatakana: true))
    {
        AnnouncementSound = "MiniGamesSound_0039_Katakana", PrepareModels = Katakana.Prepare,
    };

    private static readonly Mesh Post = Shapes.Of(
        static d =>
        {
            d.Color = Palette.Wood;
            d.Block(new Vector3(-0.05f, -2.2f, -0.05f), new Vector3(0.05f, 0.5f, 0.05f));
            d.Color = Palette.Navy;
            d.Block(new Vector3(-0.42f, 0.45f, -0.04f), new Vector3(0.42f, 1f, 0.04f), 0.03f);
        },
        "sign");

    private SyllableDraw? _draw;

    public override string Hint => "Read the signs";

    /// <summary>
    /// Kept for all rows, since a further draw from the same dice could differ from the first.
    /// </summary>
    protected override int ChooseHoldingPane(int row) => (_draw ??= new SyllableDraw(Dice, Seed, Rows.Rows)).HoldingColumns[row];

    protected override void Build()
    {
        base.Build();
        (isKatakana ? Katakana : Hiragana).Build(Object.AddChild("Chart", BesideStart, new(0f, -90f, 0f)));
        StartRoutine(WriteAll());
    }

    private IEnumerable<Wait> WriteAll()
    {
        for (int row = 0; row < Rows.Rows; row++)
        {
            for (int column = 0; column < Rows.Columns; column++)
            {
                string letter = Syllables.Letter(_draw!.Syllables[(row * Rows.Columns) + column], isKatakana);
                if (PaneAt(row, column) is { } pane)
                {
                    // Slightly above the glass, whose surface is at 0.05 m, and turned to lie flat
                    // on it.
                    Write(pane, new Vector3(0f, 0.075f, 0f), new Vector3(90f, 0f, 0f), letter, 0.95f);
                }

                // One pane per frame, so that the 32 labels don't all have to be made at once.
                yield return Wait.Frame;
            }

            var post = Object.AddChild("Sign", MiddleOf(row, 0) - new Vector3(1.35f, 0f, 0f));
            post.Add<MeshRenderer>(static r => (r.Mesh, r.Material) = (Post, Finish.Matte.Material()));
            // SyllableDraw puts no syllable twice in a row, so the reading fits just one pane.
            Write(post, new Vector3(0f, 0.72f, -0.06f), Vector3.Zero, Syllables.Readings[_draw!.Syllables[(row * Rows.Columns) + _draw.HoldingColumns[row]]], 0.4f);
        }
    }

    private static void Write(SceneObject on, Vector3 at, Vector3 angles, string text, float size) =>
        on.AddChild("Text", at, angles).Add<TextLabel>(t => (t.Text, t.LetterMetres, t.FacesViewer) = (text, size, false));
}
