namespace Game.Foundation;

/// <summary>The words and operators of an expression language.</summary>
public interface ITokeniser
{
    List<RpnToken> Tokenise(string expression);

    RpnOperator CreateOperator(RpnToken token);
}
