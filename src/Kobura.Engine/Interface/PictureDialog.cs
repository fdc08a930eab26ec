/*
 * Lets the player walk through folders and gives the chosen picture's path to Done. OnBuilt
 * gathers the places, connects the buttons and opens the first folder. From then on a click leads
 * either to OpenFolder, which lists a folder and clears the choice, or to Choose, which decodes
 * and previews a file. Finish ends the dialog for both answers.
 */
namespace Kobura.Engine;

public sealed partial class PictureDialog : Screen
{
    private static readonly string[] Endings = [".png", ".jpg", ".jpeg"];

    private string _folder = "";
    private string? _chosen;

    public override ScreenKind Kind => ScreenKind.Dialog;

    public override int Order => 150;

    /// <summary>Takes null if the player cancels.</summary>
    public Action<string?>? Done { get; set; }

    /// <summary>Empty starts in the player's pictures.</summary>
    public string StartFolder { get; set; } = "";

    protected internal override void OnBack() => Finish(null);

    protected override void OnBuilt()
    {
        var known = new[] { Environment.SpecialFolder.MyPictures, Environment.SpecialFolder.Desktop, Environment.SpecialFolder.UserProfile };
        // A special folder unknown to the system comes as an empty path, which Directory.Exists
        // drops. Distinct removes places that share a folder.
        foreach (string path in known.Select(Environment.GetFolderPath).Distinct().Where(Directory.Exists))
        {
            AddPlace(path);
        }

        StartRoutine(AddDrives());
        // A root has no parent and gives null, so the dialog stays where it is.
        _up.Clicked = () => OpenFolder(Path.GetDirectoryName(_folder) ?? _folder);
        _use.Clicked = () => Finish(_chosen);
        // Must come after the places are added, because the first one is the fallback and its Name
        // holds the full path. The root of the current directory is the last resort.
        OpenFolder(Directory.Exists(StartFolder) ? StartFolder : _places.Children.FirstOrDefault()?.Name ?? Path.GetPathRoot(Environment.CurrentDirectory)!);
    }

    /// <summary>Runs as a routine, because a missing network drive answers only after seconds.</summary>
    private IEnumerable<Wait> AddDrives()
    {
        foreach (var drive in OperatingSystem.IsWindows() ? DriveInfo.GetDrives() : [])
        {
            // Only the slow question runs on another thread. The routine waits for it, so reading
            // Result doesn't block, and the button is added by the routine and not by the task.
            var ready = Task.Run(() => drive.IsReady);
            yield return Wait.For(ready);
            if (ready.Result)
            {
                AddPlace(drive.Name);
            }
        }
    }

    private void AddPlace(string path)
    {
        // A root such as "C:\" has no last part, so its whole path is shown.
        string name = Path.GetFileName(path) is { Length: > 0 } last ? last : path;
        _places.Children.Add(new Button(name, () => OpenFolder(path), Roles.Item, "folder") { Name = path, TextAlign = Align.Start });
    }

    private void OpenFolder(string folder)
    {
        _folder = folder;
        // Clears the choice first, so that the use button can't return a file from the folder just
        // left.
        Choose(null);
        var entries = new List<string>();
        try
        {
            // Despite the name, these options skip hidden and system entries, which is their
            // default. Entries without access are skipped too.
            var hidden = new EnumerationOptions { IgnoreInaccessible = true };
            entries.AddRange(Directory.EnumerateDirectories(folder, "*", hidden).Order(StringComparer.OrdinalIgnoreCase));
            entries.AddRange(Directory.EnumerateFiles(folder, "*", hidden)
                .Where(static f => Endings.Contains(Path.GetExtension(f), StringComparer.OrdinalIgnoreCase)).Order(StringComparer.OrdinalIgnoreCase));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The dialog goes on with the entries found so far. _folder already names the failed
            // folder, so going up leads to its parent.
            Interface.Notice("This folder can't be opened", Roles.Failure);
        }

        _where.Text = folder;
        _files.Show(entries, Entry);
        _nothing.Visible = entries.Count == 0;
    }

    private Button Entry(string path)
    {
        // Asked anew for each button, since the list holds folders and files alike as plain paths.
        bool isFolder = Directory.Exists(path);
        var button = new Button(Path.GetFileName(path), null, Roles.Item, isFolder ? "folder" : "picture")
        {
            Name = Path.GetFileName(path),
            TextAlign = Align.Start,
            Selected = path == _chosen,
        };
        button.Clicked = isFolder ? () => OpenFolder(path) : () => Choose(path);
        return button;
    }

    /// <summary>
    /// Null clears the choice. A file that can't be read does the same, but leaves a note for the
    /// player.
    /// </summary>
    private void Choose(string? file)
    {
        Picture? picture = null;
        try
        {
            picture = file is null ? null : PictureFiles.Decode(File.ReadAllBytes(file));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            World.Log.Warn($"A picture could not be read: {e.Message}");
        }

        // Only a decoded file becomes the choice, so the use button never returns one that failed
        // here.
        _chosen = picture is null ? null : file;
        _preview.Texture = picture is null ? null : new Texture(picture);
        _use.Enabled = picture is not null;
        _note.Text = file is null ? "" : picture is null ? "This picture can't be read" : $"{picture.Width} x {picture.Height}";
        // The marks of the entries depend on _chosen, so the list is refreshed after it has
        // changed.
        _files.Refresh();
    }

    private void Finish(string? file)
    {
        // Closes first, so the callback runs when the dialog has already been closed.
        Close();
        Done?.Invoke(file);
    }
}
