/*
 * Describes six animals as Pet values and enters each in the catalogue under "pets/" and its name.
 * What is entered is the Draw method bound to that Pet, so the catalogue can build the model from
 * it without knowing the type.
 */
using Kobura.Engine;
using Kobura.Game.Resources.Building;

namespace Kobura.Game.Resources.Things;

/// <summary>The animals that follow players about.</summary>
internal static class Pets
{
    [CatalogueFamily("pets")]
    public static void AddTo(Catalogue catalogue)
    {
        Add("CAT", new(Color.FromHex("#F0A35E"), Palette.Cream, new(0.034f, 0.055f, 0.02f), 0f, new(0.025f, 0.09f, 0.025f), HasPointedEars: true));
        Add("DOG", new(Palette.WoodLight, Palette.White, new(0.033f, 0.065f, 0.025f), 1f, new(0.028f, 0.055f, 0.03f), Palette.Wood));
        Add("BUNNY", new(Palette.White, Palette.Cream, new(0.026f, 0.11f, 0.018f), 0f, new(0.04f, 0.04f, 0.04f)));
        Add("FOX", new(Palette.Brick, Palette.Cream, new(0.042f, 0.06f, 0.02f), 0.1f, new(0.055f, 0.1f, 0.055f), HasPointedEars: true));
        // Patch colours the round ears, the legs and the rings around the eyes, over a white coat.
        Add("PANDA", new(Palette.White, Palette.White, new(0.035f, 0.035f, 0.02f), 0.1f, new(0.03f, 0.03f, 0.03f), Color.FromHex("#4B4660")));
        Add("MOUSE", new(Palette.Metal, Palette.Cream, new(0.058f, 0.058f, 0.016f), 0.25f, new(0.012f, 0.08f, 0.012f)));

        void Add(string name, Pet pet) => catalogue.AddThing("pets/" + name, pet.Draw);
    }
}
