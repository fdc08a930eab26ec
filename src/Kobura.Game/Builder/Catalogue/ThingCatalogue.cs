/*
 * Shows a catalogue as pages of cards in one ScrollList: departments, groups, things, then the
 * patterns of one thing. The page follows from the section in the world's BuilderMemory and from
 * _kind, which belongs to this instance; so a new catalogue opens at the remembered group, but not
 * inside a thing's patterns. Folders, things with patterns and the back button go through Click,
 * which changes that state and then runs Show to rebuild the page. A final pick calls the chosen
 * callback and leaves the page as it is.
 */
using Kobura.Engine;
using Kobura.Game.UserContent.Worlds;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Builder;

/// <summary>Offers things by department and group, and then their patterns. It opens where the player was last.</summary>
public sealed class ThingCatalogue : Column
{
    private const float PictureHeight = 66f;

    // Wide letters, such as Japanese ones, count as two.
    private const int MostLineLetters = 13;

    private readonly BuilderMemory _memory;
    private readonly IReadOnlyList<ThingKind> _kinds;
    private readonly Action<ThingKind, Pattern?> _chosen;
    private readonly Button _back = new("", null, Roles.Quiet, "back") { Name = "catalogue-back", IsSecondary = true, Tip = "Back", Padding = 6f };
    private readonly Label _place = new("", Roles.Caption) { Wrap = false, Verbatim = true, Grow = 1f };
    private readonly ScrollList _cards = new() { Name = "kinds", CellWidth = 100f, Gap = 8f, Grow = 1f };
    private readonly int _mostWorldWeight;
    private ThingKind? _kind;

    /// <param name="chosen">The pattern is null for the thing's own look.</param>
    public ThingCatalogue(World world, IReadOnlyList<ThingKind> kinds, Action<ThingKind, Pattern?> chosen)
    {
        (_memory, _kinds, _chosen, _mostWorldWeight) = (world.Get<BuilderMemory>(), kinds, chosen, BuiltWorld.MostWeightIn(world));
        (Gap, Grow) = (6f, 1f);
        _back.Clicked = () => Click(Return);
        Children.Add(new Row { Gap = 4f, Across = Align.Center, Children = { _back, _place } });
        Children.Add(_cards);
        Show();
    }

    /// <summary>Goes back one step; null at the top of the catalogue.</summary>
    public Action? WayBack => _back.Visible ? _back.Clicked : null;

    /// <summary>
    /// Read afresh on each enumeration, so the result follows CatalogueSection as soon as that
    /// changes; Enter relies on this.
    /// </summary>
    private IEnumerable<ThingKind> InDepartment => _kinds.Where(k => k.Department == _memory.CatalogueSection.Department);

    private void Show()
    {
        var (department, group) = _memory.CatalogueSection;
        // The remembered section may not fit the kinds offered here. Both the memory and the
        // locals then go back to the top, else the page would be empty.
        if (!_kinds.Any(k => k.Department == department && (group.Length == 0 || k.Group == group)))
        {
            _memory.CatalogueSection = (department, group) = ("", "");
        }

        string[] way = [department, group, _kind?.Text ?? ""];
        _back.Visible = department.Length > 0;
        _place.Text = string.Join(" › ", way.Where(static w => w.Length > 0).Select(static w => TranslationManager.Instance.Translate(w)));
        if (_kind is { } kind)
        {
            Fill<Pattern?>([null, .. kind.Variants], TextOf, Variant);
        }
        else if (group.Length > 0)
        {
            Fill([.. InDepartment.Where(k => k.Group == group)], static k => k.Text, Thing);
        }
        else if (department.Length > 0)
        {
            Fill(
                [.. InDepartment.Select(static k => k.Group).Distinct()], static g => g,
                g => Folder(g, InDepartment.First(k => k.Group == g), () => _memory.CatalogueSection = (department, g)));
        }
        else
        {
            Fill([.. _kinds.Select(static k => k.Department).Distinct()], static d => d, d => Folder(d, _kinds.First(k => k.Department == d), () => Enter(d)));
        }
    }

    private void Fill<T>(IReadOnlyList<T> all, Func<T, string> text, Func<T, Button> card)
    {
        // Measured after translation. Seven Japanese letters count as 14, over the limit of 13, so
        // the row height becomes 66 + 52 = 118 instead of 102. One long text is enough, as all
        // rows share one height.
        bool isLong = all.Any(a => TranslationManager.Instance.Translate(text(a)).Sum(static letter => letter > '\u2e7f' ? 2 : 1) > MostLineLetters);
        _cards.RowHeight = PictureHeight + (isLong ? 52f : 36f);
        _cards.Show(all, card);
    }

    private void Enter(string department)
    {
        // The department must be stored first, since InDepartment reads it. A lone group is then
        // entered at once, which spares the player a page with a single folder.
        _memory.CatalogueSection = (department, "");
        string[] groups = [.. InDepartment.Select(static k => k.Group).Distinct()];
        _memory.CatalogueSection = (department, groups.Length == 1 ? groups[0] : "");
    }

    private void Return()
    {
        var (department, group) = _memory.CatalogueSection;
        // Patterns close first and leave the section alone, so the thing's group shows again.
        if (_kind is not null)
        {
            _kind = null;
        }
        else
        {
            // Matches the shortcut in Enter: a group without a sibling leads straight to the top,
            // as its department's page would hold just one folder.
            _memory.CatalogueSection = group.Length > 0 && InDepartment.Any(k => k.Group != group) ? (department, "") : ("", "");
        }
    }

    private void Click(Action change)
    {
        change();
        Show();
    }

    private Button Folder(string text, ThingKind first, Action enter) => Card(text, text, new PlaceImage(ThingPictures.Of(first), "cube"), () => Click(enter));

    /// <summary>
    /// A thing without variants is chosen at once with a null pattern; any other opens its patterns
    /// through _kind.
    /// </summary>
    private Button Thing(ThingKind kind) =>
        Card(
            kind.Name, kind.Text, new PlaceImage(ThingPictures.Of(kind), "cube"),
            kind.Variants.Count == 0 ? () => _chosen(kind, null) : () => Click(() => _kind = kind), $"Weighs {kind.Weight}. A shared world may weigh up to {_mostWorldWeight}");

    /// <summary>
    /// _kind is set while these cards are made, because Show passes Variant to Fill only in that
    /// case.
    /// </summary>
    private Button Variant(Pattern? pattern) =>
        Card(pattern?.Key ?? "own-look", TextOf(pattern), pattern is null ? new PlaceImage(ThingPictures.Of(_kind!), "cube") : new Image(pattern.Texture), () => _chosen(_kind!, pattern));

    private static string TextOf(Pattern? pattern) => pattern?.DescriptionOrText ?? "Plain";

    private static Button Card(string name, string text, Image picture, Action clicked, string? tip = null)
    {
        (picture.Height, picture.Fit, picture.Radius) = (PictureHeight, Fit.Cover, 10f);
        return new Button("", clicked, Roles.Tile)
        {
            Name = name,
            Tip = tip,
            Padding = 6f,
            Children = { new Column { Gap = 2f, Children = { picture, new Label(text) { MostLines = 2, TextSize = 13f, TextAlign = Align.Center } } } },
        };
    }
}
