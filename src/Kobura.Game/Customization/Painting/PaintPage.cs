/*
 * Lets the player paint one part of the avatar, on a board or on the avatar itself, and keeps the
 * result as a file. Opening loads cloth and paint in a routine and ends in Show, which hands a
 * PaintSheet to the board. Strokes come through Press, Drag and Release or from the board;
 * PreviewOnAvatar shows them while they last, and FinishStroke leads to SaveAndWear. Writes form a
 * chain through Saved, and opening waits for it so that no file is read while a stroke is being
 * written.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Painting;

/// <summary>Paints the avatar's clothes, eyes and hair. Each painting is a file on this machine that is saved after every stroke.</summary>
internal sealed partial class PaintPage : Column, IAvatarBrush
{
    private readonly SideMenu _owner;
    private PaintSheet? _sheet;
    private Outfit _outfit = Wardrobe.Shared.Find(Look.DefaultOutfit)!;

    /// <summary>
    /// Turns a ray from the camera into a pixel of the painting. Null before the first painting has
    /// loaded, or if the blank painting came without a body.
    /// </summary>
    private ClothPick? _pick;

    private Texture? _unsavedTexture;

    // Empty until something is painted.
    private string _fileName = "";

    // Counts the opened paintings. One that is still loading when the next is opened gets ignored.
    private int _openings;

    public PaintPage(SideMenu owner)
    {
        _owner = owner;
        Build();
    }

    /// <summary>
    /// Kept in the world's Paintings rather than here, so a page created later in the same world
    /// still waits for strokes saved by this one.
    /// </summary>
    private Task Saved
    {
        get => _owner.World.Get<Paintings>().Saved;
        set => _owner.World.Get<Paintings>().Saved = value;
    }

    public PaintedPart Part => PaintedPart.All[_parts.Index];

    public Action? PartChanged { get; init; }

    private static EquippedKobura Worn => AvatarStyle.Current.Clothes();

    /// <summary>Null if nothing is painted yet.</summary>
    public byte[]? File()
    {
        // Blocks until the last write ends. Unlike Wait, WaitAny doesn't throw if that write
        // failed.
        Task.WaitAny(Saved);
        return _fileName.Length > 0 ? Paintings.ReadOwn(_fileName) : null;
    }

    /// <summary>The outfit and its painted materials, for the server; empty for eyes and hair.</summary>
    public string Purpose() => Part == PaintedPart.Clothes
        ? string.Join(' ', [Worn.uniform_KEY, .. _sheet is { Paint: var paint } ? ClothMaterial.PaintedIn(paint).Select(static m => m.Word) : []])
        : "";

    /// <summary>
    /// The worn name is looked up after the pending save has ended, not at the time of the call.
    /// </summary>
    public void Open() => Open(() => Worn.STREAMING_TEXTURE_ASSET.IdOf(Part));

    public void WearAndOpen(string name)
    {
        var part = PaintedPart.Find(name.Split('-')[0]);
        Wear(part, name);
        // Set silently because the tab's Changed handler would open the worn painting as well;
        // PartChanged is therefore raised by hand.
        _parts.SetSilently(PaintedPart.All.ToList().IndexOf(part));
        PartChanged?.Invoke();
        Open(name);
    }

    public void Open(string name) => Open(() => name);

    private void Open(Func<string> which)
    {
        var part = Part;
        int opening = ++_openings;
        _fileName = "";
        Show(null);
        _owner.StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.For(Saved);
            if (opening != _openings)
            {
                yield break;
            }

            string name = which();
            byte[]? file = Paintings.ReadOwn(name);

            // A painting from the server stays as it is: changes are saved as a new one.
            _fileName = file is not null && name.StartsWith(part.Slot + "-", StringComparison.Ordinal) ? name : "";
            var look = Dresser.LookOf(AvatarStyle.Current.MineToWear());
            _outfit = Wardrobe.Shared.Find(look.Outfit) ?? _outfit;
            var below = _owner.World.Get<PeopleWorkshop>().BlankPainting(part, look);
            // A file that is missing or can't be decoded gives a blank picture of the part's size.
            var paint = Task.Run(() => file is not null && PictureFiles.Decode(file) is { } picture ? Paintings.Fit(picture, part) : new Picture(part.Width, part.Height));
            yield return Wait.For(Task.WhenAll(below, paint));
            // Checked again, since another painting or part may have been chosen while the
            // pictures were loading.
            if (opening == _openings && part == Part)
            {
                _pick = below.Result.Body is { } body ? new ClothPick(body) : null;
                Show(new PaintSheet(below.Result.Picture, paint.Result));
            }
        }
    }

    /// <summary>
    /// False if the press hit nothing paintable. The area under the pixel is selected before the
    /// board gets the press, because a sheet takes paint inside its Area alone.
    /// </summary>
    public bool Press(Vector2 at)
    {
        if (!IsShown || PixelAt(at) is not { } pixel)
        {
            return false;
        }

        Freeze(true);
        ShowAreaAt(pixel);
        _board.Press(pixel);
        return true;
    }

    /// <summary>
    /// Pixels outside the chosen area don't reach the board. A pixel implies a sheet, as PixelAt
    /// checks _sheet.
    /// </summary>
    public void Drag(Vector2 at)
    {
        if (PixelAt(at) is { } pixel && IsIn(_sheet!.Area, pixel))
        {
            _board.Drag(pixel);
        }
    }

    public void Release() => _board.Release();

    private void FinishStroke()
    {
        Freeze(false);
        SaveAndWear();
    }

    private void Freeze(bool on) => Avatar.Own(_owner.World)?.Object.Get<Animator>()?.Speed = on ? 0f : 1f;

    /// <summary>
    /// Right and bottom edges are exclusive: with X 0 and Width 10, 9.9 is inside and 10 is not.
    /// </summary>
    private static bool IsIn((int X, int Y, int Width, int Height) area, Vector2 pixel) =>
        pixel.X >= area.X && pixel.Y >= area.Y && pixel.X < area.X + area.Width && pixel.Y < area.Y + area.Height;

    /// <summary>
    /// Null while sheet, pick, avatar or camera is missing. The camera gets a fraction of the
    /// interface and its aspect ratio: (960, 270) on 1920 by 1080 becomes (0.5, 0.25) and about
    /// 1.78.
    /// </summary>
    private Vector2? PixelAt(Vector2 at)
    {
        var (world, size) = (_owner.World, _owner.Interface.Size);
        return _pick is not null && _sheet is not null && Avatar.Own(world)?.Object.Get<Person>() is { } avatar && world.Find("StartSceneCamera")?.Get<Camera>() is { } camera
            ? _pick.Find(avatar, camera.Ray(at / size, size.X / size.Y)) : null;
    }

    private void PreviewOnAvatar()
    {
        if (Part != PaintedPart.Clothes || Avatar.Own(_owner.World)?.Object.Get<Person>() is not { } avatar)
        {
            return;
        }

        // The first preview of a sheet draws the whole painting, for which Area is widened and
        // then put back. After that, redrawing the current area is enough.
        if (_unsavedTexture is null)
        {
            _unsavedTexture = new Texture(new Picture(Part.Width / 2, Part.Height / 2), "wet paint");
            var area = _sheet!.Area;
            _sheet.Area = (0, 0, Part.Width, Part.Height);
            _sheet.DrawHalfSize(_unsavedTexture.Picture!);
            _sheet.Area = area;
        }

        _sheet!.DrawHalfSize(_unsavedTexture.Picture!);
        _unsavedTexture.Update(_unsavedTexture.Picture!);
        avatar.TryOn(_unsavedTexture);
    }

    private void Show(PaintSheet? sheet)
    {
        (_sheet, _unsavedTexture) = (sheet, null);
        ShowAreas();
        Describe();
    }

    private void Undo()
    {
        if (_sheet is { CanUndo: true } sheet)
        {
            sheet.Undo();
            // Undo also brings back the step's Area, which selects the tab with the same corner;
            // -1 for no match becomes the first tab. This must precede ShowAreas, which sets Area
            // anew from the tab.
            _areas.SetSilently(Math.Max(0, ClothMaterial.All.ToList().FindIndex(m => (m.Area.X, m.Area.Y) == (sheet.Area.X, sheet.Area.Y))));
            ShowAreas();
            SaveAndWear();
        }
    }

    private void SaveAndWear()
    {
        var part = Part;
        string name = _fileName = _fileName.Length > 0 ? _fileName : Paintings.NewName(part);
        // The worker writes a copy, as painting may go on meanwhile. ContinueWith runs even after
        // a failed write, so saves stay in order.
        var copy = new Picture(part.Width, part.Height, [.. _sheet!.Paint.Pixels]);
        var saved = Saved.ContinueWith(_ => Paintings.Save(name, copy), TaskScheduler.Default);
        Saved = saved;

        // Saves a stroke even if the window closes right after it.
        Errands.Add(saved);
        Describe();

        // The painting is also worn if the menu closes meanwhile.
        _owner.World.Routines.Start(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.For(saved);
            // An exception and a false result both count as failure. A save is worn if no newer
            // one has followed: after quick strokes A and B, A's routine finds B in Saved and
            // leaves wearing to B.
            if (saved is not { IsCompletedSuccessfully: true, Result: true })
            {
                _owner.Interface.Notice("This machine could not store it", Roles.Failure);
            }
            else if (saved == Saved)
            {
                Wear(part, name);
            }
        }
    }

    private void Wear(PaintedPart part, string name)
    {
        var worn = Worn;
        // An unchanged name needs no new record, but the avatar is shown again below because the
        // file may hold another stroke.
        if (worn.STREAMING_TEXTURE_ASSET.IdOf(part) != name)
        {
            Wearables.PutOn(worn, part, name);
            AvatarStyle.Current.Keep(worn);
        }

        MenuAvatar.Show(_owner.World);
    }

    private void TakeOff()
    {
        Wear(Part, "");
        Open("");
    }

    /// <summary>A painted template replaces the whole painting, any other picture only the visible area.</summary>
    private void LoadOwnPicture()
    {
        _owner.Interface.FilePicker.PickPicture(path =>
        {
            if (path is not null && _sheet is not null)
            {
                _owner.StartRoutine(Steps(path, Part, _sheet));
            }
        });

        IEnumerable<Wait> Steps(string path, PaintedPart part, PaintSheet sheet)
        {
            var area = sheet.Area;
            var read = Task.Run(() => PictureFiles.Decode(System.IO.File.ReadAllBytes(path)) is not { } picture ? null
                : (picture.Width, picture.Height) == (part.Width, part.Height) ? picture : PictureFiles.Resize(picture, area.Width, area.Height));
            yield return Wait.For(read);
            if (read is not { IsCompletedSuccessfully: true, Result: { } painting })
            {
                _owner.Interface.Notice("This picture can't be read", Roles.Failure);
            }
            else if (sheet == _sheet)
            {
                // Area must be set before AddUndoStep, which stores just that area, and the step
                // must precede Lay. ShowAreas then returns to the chosen tab's area.
                sheet.Area = painting.Width == part.Width ? (0, 0, part.Width, part.Height) : area;
                sheet.AddUndoStep();
                sheet.Lay(painting);
                ShowAreas();
                SaveAndWear();
            }
        }
    }

    private void SaveTemplate()
    {
        if (_sheet is not { } sheet)
        {
            return;
        }

        Write(sheet.Below, Part == PaintedPart.Clothes ? NameAreas(sheet.Below) : null);
    }

    private void SavePicture()
    {
        if (_sheet is not { } sheet)
        {
            return;
        }

        var whole = new Picture(sheet.Paint.Width, sheet.Paint.Height);
        for (int i = 0; i < whole.Width * whole.Height; i++)
        {
            whole[i % whole.Width, i / whole.Width] = sheet[i % whole.Width, i / whole.Width];
        }

        Write(whole, null, " (painted)");
    }

    private void Write(Picture picture, Picture? named, string more = "")
    {
        string name = (Part == PaintedPart.Clothes ? _outfit.Key : Part.Name) + more;
        var written = Task.Run(() => Template.Write(name, picture, named));
        _owner.StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.For(written);
            _owner.Interface.Notice(
                written.IsCompletedSuccessfully ? $"Saved in \"{written.Result}\"" : "This machine could not store it",
                written.IsCompletedSuccessfully ? Roles.Success : Roles.Failure);
        }
    }

    private Picture NameAreas(Picture cloth)
    {
        var (picture, cut) = (new Picture(cloth.Width, cloth.Height, [.. cloth.Pixels]), new Cut(_outfit));
        foreach (var material in ClothMaterial.All.Where(m => m.IsPartOf(_outfit)))
        {
            var (x, y, width, height) = cut.VisiblePixels(material.Area);
            // The box is given by centre and half size, less 2 pixels so that the 3-pixel line
            // stays inside the area: a width of 100 gives 48.
            new Canvas(picture).Line(Flat.Box(new(x + (width / 2f), y + (height / 2f)), new((width / 2f) - 2f, (height / 2f) - 2f), 0f), 3f, Color.FromHex("#DB4A88"));
            var text = _owner.Interface.Texts.Draw(_owner.Interface.Language?.Invoke(material.Name) ?? material.Name, 22f, Color.White, Color.FromHex("#DB4A88"));
            Template.Lay(text, picture, x + 8, y + 8);
        }

        return picture;
    }
}
