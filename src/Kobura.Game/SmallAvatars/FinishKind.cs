namespace Kobura.Game.SmallAvatars;

/// <summary>How the own small avatar is drawn on its player's screen.</summary>
public enum FinishKind
{
    Outlined,
    Plain,

    /// <summary>Cloth and hair shine a little.</summary>
    Material,
}
