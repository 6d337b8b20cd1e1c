namespace Sproutmere;

/// <summary>The display of a battle in which coins are earned.</summary>
public interface ICoinCounter
{
    /// <summary>Lets coins fly from anywhere in the battle to their counter.</summary>
    CoinParticleController GetCoinParticleController();
}
