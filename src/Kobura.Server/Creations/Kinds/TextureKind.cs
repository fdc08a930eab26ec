using Kobura.Server.Web;

namespace Kobura.Server.Creations.Kinds;

/// <summary>
/// A picture that a player painted for clothes, eyes or hair; its category says which, as "UNIFORM", "FACE" or "HAIR". Its text is
/// the key of the outfit that it was painted for.
/// </summary>
public sealed class TextureKind : CreationKind
{
    /// <summary>The facet that says for which outfit it is.</summary>
    public const string Outfit = "outfit";

    public override string Name => "texture";

    public override int Places => 40;

    public override int LargestData => 2_400_000;

    public override IReadOnlyList<string> Facets => [Outfit];

    public override IReadOnlyCollection<(string Name, string Word)> FacetsOf(string text) => text.Length > 0 ? [(Outfit, text)] : [];

    public override string Check(string data) => Pictures.Renew(data, LargestData);
}
