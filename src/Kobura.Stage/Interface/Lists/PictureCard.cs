using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>An entry of a list by its picture, with its name and perhaps a quieter line below. Shape the list with <see cref="Shape"/>.</summary>
public sealed class PictureCard : Button
{
    /// <summary>Heights of pictures and widths of cards.</summary>
    private const float TallPicture = 148f, WidePicture = 102f, LowPicture = 92f, UsualWidth = 118f, WideWidth = 180f;

    private readonly FetchedPicture _picture;

    /// <param name="picture">Null for a thing without one.</param>
    /// <param name="icon">Stands in its place.</param>
    /// <param name="title">A name that a player gave, or one of the game's.</param>
    /// <param name="caption">May hold icons.</param>
    /// <param name="clicked">What a click does.</param>
    /// <param name="isWide">For pictures of views instead of people.</param>
    public PictureCard(PictureSource? picture, string icon, string title, string caption, Action clicked, bool isWide = false)
    {
        (Name, Tip, Clicked, Role, Padding) = (title, title, clicked, Roles.Tile, 6f);
        _picture = new FetchedPicture(picture, icon) { Height = isWide ? WidePicture : TallPicture, Fit = Fit.Cover, Radius = 11f };
        Title = new Label(title) { MostLines = 3, TextSize = 13f, Smallest = 0.78f, TextAlign = Align.Center };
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

    /// <summary>Is so low that a small window shows two rows of them. Its picture is square.</summary>
    public bool IsLow
    {
        init
        {
            if (value)
            {
                (_picture.Height, Title.MostLines) = (LowPicture, 2);
            }
        }
    }

    /// <summary>Has a sign on it: the avatar wears it.</summary>
    public bool IsWorn
    {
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

    /// <summary>Gives a list the cells that low cards need.</summary>
    public static void ShapeLow(ScrollList list) => (list.CellWidth, list.Gap, list.RowHeight) = (UsualWidth, 6f, LowPicture + 50f);

    /// <summary>Gives a list the cells that such cards need.</summary>
    /// <param name="list">A list that shows nothing else.</param>
    /// <param name="hasCaptions">Whether the cards have a line below their names.</param>
    /// <param name="isWide">As for the cards.</param>
    /// <param name="hasMore">Whether a line of its own follows in the captions.</param>
    public static void Shape(ScrollList list, bool hasCaptions, bool isWide = false, bool hasMore = false) =>
        (list.CellWidth, list.Gap, list.RowHeight) =
            (isWide ? WideWidth : UsualWidth, 10f, (isWide ? WidePicture : TallPicture) + (hasCaptions ? 88f : 68f) + (hasMore ? 20f : 0f));
}
