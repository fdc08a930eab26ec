namespace Kobura.Stage.Audio;

/// <summary>A screen on which people talk. The music is quieter while it is open.</summary>
public interface ISpokenScreen;
