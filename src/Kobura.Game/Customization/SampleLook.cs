/*
 * Dresses a character in a ready-made look of text fields, stripping it first and then putting on
 * the listed things, of which unknown keys are skipped.
 */
using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

public sealed class SampleLook
{
    public string name = "", uniform = "", hair = "", hairColor = "", lens = "";

    /// <summary>Keys of the things in the look, each with its colour unless that is the default.</summary>
    public string things = "";

    public void PutOn(EquippedKobura worn)
    {
        Wearables.TakeOff(worn);
        (worn.uniform_KEY, worn.hair_KEY, worn.lense_KEY) = (uniform, hair, lens);
        worn.SetColor("HAIR", Color.FromHex(hairColor));
        foreach (string[] thing in things.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(static t => t.Split(' ')))
        {
            if (Wearables.Find(thing[0]) is { } entry)
            {
                Wearables.PutOn(worn, entry);
                // Comes after PutOn, which sets the thing's default colour and would overwrite
                // this one. "KEY #DB4A48" has a second part, "KEY" alone has none.
                if (thing.Length > 1)
                {
                    worn.SetColor(entry.type, Color.FromHex(thing[1]));
                }
            }
        }
    }
}
