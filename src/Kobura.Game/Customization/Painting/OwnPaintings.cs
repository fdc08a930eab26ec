/*
 * Shows the paintings kept on this device as cards, to go on with or to delete. List collects the
 * names for all painted parts, and each card makes its thumbnail from the file. Choosing a card
 * goes through Use, which hands the name to the paint page and then tells the menu through Opened;
 * deleting builds the list again.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Game.Customization.Painting;

internal sealed class OwnPaintings : SlotPage<string>
{
    private readonly ScrollList _list = new() { Name = "paintings" };
    private readonly PaintPage _paint;

    public OwnPaintings(SideMenu owner, PaintPage paint)
        : base(owner, "", "Go on painting")
    {
        _paint = paint;
        PictureCard.SetCellSize(_list, hasCaptions: false, isWide: true);
        SaveRow.Visible = false;
        CanRename = false;
    }

    /// <summary>
    /// Called after the paint page has been given the painting, so the handler can bring that page
    /// to the front right away.
    /// </summary>
    public Action? Opened { get; set; }

    public override void List()
    {
        var all = PaintedPart.All.SelectMany(Paintings.LocalNames).ToList();
        EntryArea.Children.Clear();
        EntryArea.Children.Add(all.Count == 0 ? new BlankState("paint", "Nothing painted yet", "Whatever you paint is kept here by itself.") : _list);
        // Reading, decoding and shrinking a painting runs on the thread pool, so ThumbnailOf must
        // not touch widgets.
        _list.Show(all, name => Card(name, new PictureSource(name, () => Task.Run(() => ThumbnailOf(name))) { IsLocal = true }, "paint", isWide: true));
        // Drops the earlier choice, which may name a painting that was just deleted.
        Choose(null);
    }

    private static byte[]? ThumbnailOf(string name)
    {
        if (Paintings.ReadOwn(name) is not { } file || PictureFiles.Decode(file) is not { } painting)
        {
            return null;
        }

        var paper = new Picture(360, 204);
        new Canvas(paper).Fill(Color.FromHex("#F7EBD3"));
        // The smaller ratio keeps the whole painting on the paper: 720 x 204 gives min(0.5, 1) =
        // 0.5, thus 360 x 102 with 51 pixels free above and below.
        float scale = MathF.Min(paper.Width / (float)painting.Width, paper.Height / (float)painting.Height);
        var small = PictureFiles.Resize(painting, (int)(painting.Width * scale), (int)(painting.Height * scale));
        Template.Lay(small, paper, (paper.Width - small.Width) / 2, (paper.Height - small.Height) / 2);
        return PictureFiles.EncodePng(paper);
    }

    protected override void Use(string slot)
    {
        _paint.WearAndOpen(slot);
        Opened?.Invoke();
    }

    protected override void Delete(string slot)
    {
        try
        {
            Paintings.Delete(slot);
            AudioManagerArchive.Instance.playImpactReputationLost();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The failure is only reported; the lines below run anyway, and List reads the names
            // again instead of assuming that the painting is gone.
            TellResult(false, "Another program has this painting open. Close it there and try again");
        }

        MenuAvatar.Show(Owner.World);
        List();
    }

    protected override string NameOf(string slot) => Dates.DayAndTime(Paintings.StartDateOf(slot));

    protected override void RefreshCards() => _list.Refresh();
}
