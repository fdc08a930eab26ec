/*
 * Writes pictures as PNG files without overwriting existing ones, and lays one picture over
 * another. Files go to the player's pictures folder, or to the game's storage if that folder
 * doesn't exist.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Customization.Painting;

/// <summary>Saves pictures that players can paint on in other programs.</summary>
public static class Template
{
    /// <returns>Path of <paramref name="picture"/>.</returns>
    /// <param name="named">The same picture with the names of its areas; null for none.</param>
    public static string Write(string name, Picture picture, Picture? named)
    {
        string own = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);
        string folder = Directory.Exists(own) ? Path.Combine(own, "Kobura") : GameState.Storage.FullPath("templates");
        Directory.CreateDirectory(folder);
        if (named is not null)
        {
            Write(folder, name + " (areas)", named);
        }

        return Write(folder, name, picture);
    }

    public static string Write(string folder, string name, Picture picture)
    {
        byte[] file = PictureFiles.EncodePng(picture);
        string path = Path.Combine(folder, name + ".png");
        for (int i = 2; File.Exists(path); i++)
        {
            // An identical file is reused, so saving twice makes no second copy. If "a.png"
            // differs, "a 2.png" is tried next.
            if (File.ReadAllBytes(path).AsSpan().SequenceEqual(file))
            {
                return path;
            }

            path = Path.Combine(folder, $"{name} {i}.png");
        }

        File.WriteAllBytes(path, file);
        return path;
    }

    /// <summary>
    /// Blends by the alpha of the upper picture. What sticks out on the right or below is cut off;
    /// left and top must not be negative.
    /// </summary>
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
