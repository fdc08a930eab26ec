using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Customization.Painting;

/// <summary>Pictures to paint on in other programs.</summary>
internal static class Template
{
    /// <summary>Writes them where the player keeps pictures, or else beside the saved game; gives the folder.</summary>
    /// <param name="named">The same picture with the names of its areas, or null.</param>
    public static string Write(string name, Picture picture, Picture? named)
    {
        string own = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);
        string folder = Directory.Exists(own) ? Path.Combine(own, "Kobura") : GameState.Storage.FullPath("templates");
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, name + ".png"), PictureFiles.EncodePng(picture));
        if (named is not null)
        {
            File.WriteAllBytes(Path.Combine(folder, name + " (areas).png"), PictureFiles.EncodePng(named));
        }

        return folder;
    }

    /// <summary>Draws a picture over another one; what doesn't fit is cut off.</summary>
    public static void Lay(Picture over, Picture on, int left, int top)
    {
        for (int y = 0; y < Math.Min(over.Height, on.Height - top); y++)
        {
            for (int x = 0; x < Math.Min(over.Width, on.Width - left); x++)
            {
                var color = over[x, y];
                on[left + x, top + y] = Color.Lerp(on[left + x, top + y], color with { A = 255 }, color.A / 255f);
            }
        }
    }
}
