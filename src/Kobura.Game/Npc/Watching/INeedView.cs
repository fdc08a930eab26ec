namespace Kobura.Game.Npc;

/// <summary>Part of the interface that tells what somebody lacks.</summary>
internal interface INeedView
{
    /// <summary>It may have changed.</summary>
    void Show();
}
