using Kobura.Protocol.Looks;
using Kobura.Server.Web;

namespace Kobura.Server.Creations.Kinds;

/// <summary>
/// A painting for clothes, eyes or hair. Its category is "UNIFORM", "FACE" or "HAIR". Its text has the key of the outfit and the names of the painted
/// materials, such as "JACKET_1 top sleeves".
/// </summary>
public sealed class TextureKind : CreationKind
{
    public const string Outfit = "outfit";

    public override string Name => "texture";

    public override int PlacesPerPlayer => 40;

    public override int MostDataCharacters => 2_400_000;

    public override bool OnlyAdminsDecide => true;

    public override IReadOnlyList<string> Facets => [Outfit];

    public override IReadOnlyCollection<(string Name, string Word)> FacetsOf(string text)
    {
        string[] words = text.Split(' ');
        return words[0].Length == 0 ? [] : [(Outfit, words[0]), .. words.Skip(1).Intersect(ClothMaterials.All).Select(m => (Outfit, ClothMaterials.Of(words[0], m)))];
    }

    public override string Check(string data) => Pictures.Rewrite(data, MostDataCharacters);
}
