namespace Kobura.Game.Npc;

/// <summary>A part of the interface that shows a person's needs.</summary>
internal interface INeedView
{
    void Show();
}
