/*
 * Registers a brighter-scene template, a numbered set of video textures and a floating pet label.
 * Components are added and textures created inside lambdas handed to the catalogue, not during
 * registration itself.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

internal static class EffectAssets
{
    private const int VideoTextureCount = 20;

    [CatalogueFamily("effect-assets")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddTemplate("directional_light/DIRECTIONAL_LIGHTNING_BRIGHTER_SCENE", static it => it.Add<BrighterScene>());
        for (int i = 1; i <= VideoTextureCount; i++)
        {
            // Declared inside the loop body, so each lambda keeps its own name. The numbers start
            // at 1 and end at 20.
            string name = "RenderTextures/VideoPlayerRenderTexture " + i;
            catalogue.AddAsset(name, () => new Texture(512, 288, name));
        }

        catalogue.AddTemplate("text_3d_items/PET_INFORMATION", static it =>
        {
            it.AddChild("Name", new Vector3(0f, 0.09f, 0f)).Add<TextLabel>(static t => (t.Text, t.LetterMetres) = ("Pet", 0.09f));
            it.AddChild("Information").Add<TextLabel>(static t => (t.Text, t.LetterMetres, t.Color) = ("is hungry", 0.055f, Color.FromHex("#FFE9B8")));
        });
    }
}
