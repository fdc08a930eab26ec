namespace Kobura.Game.Island;

/// <summary>What a monster does. The first three depend on its speed. Each of the others lasts a fixed time.</summary>
public enum MonsterAct
{
    Idle, Walk, Run, GetUp, Stunned, Attack1, Attack2, Attack3, Damage1, Damage2, Die,
}
