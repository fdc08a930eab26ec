/*
 * Builds a clickable tile from a picture, a title and an optional caption, for a ScrollList with
 * cells of a fixed size. The static methods set that size from the same heights that the cards
 * use. The choices made for the list, such as isWide, low cells or captions, must therefore match
 * those of its cards, or the content and the cell differ in height.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>Set the list's cells with <see cref="SetCellSize"/> or <see cref="SetLowCellSize"/>.</summary>
public sealed class PictureCard : Button
{
    /// <summary>
    /// The cell methods add room for the text to these heights: a tall card with captions gets 148
    /// + 88 = 236, and 256 with a second line.
    /// </summary>
    private const float TallPictureHeight = 148f, WidePictureHeight = 102f, LowPictureHeight = 92f, UsualCardWidth = 118f, WideCardWidth = 180f;

    private readonly FetchedPicture _picture;

    /// <param name="caption">The caption, which may contain icons.</param>
    /// <param name="isWide">Whether the picture shows a view instead of a person.</param>
    public PictureCard(PictureSource? picture, string icon, string title, string caption, Action clicked, bool isWide = false)
    {
        (Name, Tip, Clicked, Role, Padding) = (title, title, clicked, Roles.Tile, 6f);
        _picture = new FetchedPicture(picture, icon) { Height = isWide ? WidePictureHeight : TallPictureHeight, Fit = Fit.Cover, Radius = 11f };
        Title = new Label(title) { MostLines = 3, TextSize = 13f, LeastTextScale = 0.78f, TextAlign = Align.Center };
        Children.Add(new Column
        {
            Gap = 4f,
            Children =
            {
                _picture,
                Title,
                caption.Length > 0 ? new Label(caption)
                {
                    Rich = true, Bold = true, TextSize = 13f, TextAlign = Align.Center, MostLines = caption.Contains('\n', StringComparison.Ordinal) ? 3 : 2,
                } : null,
            },
        });
    }

    public Label Title { get; }

    public bool IsLow
    {
        // Runs after the constructor, so it replaces the height that isWide chose. False changes
        // nothing.
        init
        {
            if (value)
            {
                (_picture.Height, Title.MostLines) = (LowPictureHeight, 2);
            }
        }
    }

    public bool IsWorn
    {
        // Set it once, when the card is made: true adds the badge, and false leaves the card as it
        // is.
        set
        {
            if (value)
            {
                Children.Add(new Panel
                {
                    Name = "worn", Role = Roles.Success, Anchor = Engine.Anchor.TopRight, Padding = 4f, Tip = "You wear it", Children = { new Icon("check", 16f) },
                });
            }
        }
    }

    /// <summary>
    /// Gives rows of 92 + 50 = 142. The 50 is for the title, which IsLow limits to two lines.
    /// </summary>
    public static void SetLowCellSize(ScrollList list) => (list.CellWidth, list.Gap, list.RowHeight) = (UsualCardWidth, 6f, LowPictureHeight + 50f);

    /// <param name="hasMore">Whether the captions have a second line.</param>
    public static void SetCellSize(ScrollList list, bool hasCaptions, bool isWide = false, bool hasMore = false) =>
        (list.CellWidth, list.Gap, list.RowHeight) =
            (isWide ? WideCardWidth : UsualCardWidth, 10f, (isWide ? WidePictureHeight : TallPictureHeight) + (hasCaptions ? 88f : 68f) + (hasMore ? 20f : 0f));
}
