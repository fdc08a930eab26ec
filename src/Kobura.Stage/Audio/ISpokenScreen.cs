namespace Kobura.Stage.Audio;

/// <summary>A screen on which people talk: music steps back for it.</summary>
public interface ISpokenScreen;
