namespace Game.Foundation;

/// <summary>Gives an expression its variables and functions.</summary>
public interface IContext
{
    /// <summary>Null for an unknown name: a single letter then reads its slot, any other name 0.</summary>
    RpnOperand? GetVar(string id);

    RpnOperand CallFunc(string id, RpnOperand[] args);
}
