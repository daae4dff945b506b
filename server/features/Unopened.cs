namespace Tavoro.Server;

using Tavoro.Hotfix;

/// <summary>What the home screen asks about features that this server does not run yet: each answers that it has nothing.</summary>
static class Unopened
{
    // The gifts of the first seven days hold a pet.
    [On(Order = int.MaxValue)]
    static void Lapse(Player _, Delivery delivery) => delivery.IsTaken |= delivery.Goods.Id == 40010;
}
