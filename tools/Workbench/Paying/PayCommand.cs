using System.Collections.Concurrent;
using System.CommandLine;
using Sproutmere.Engine;

namespace Sproutmere.Workbench;

/// <summary>Lets a player close the window after each of many payments, over all modes, and sums up what he paid and got.</summary>
internal static class PayCommand
{
    public static Command Create()
    {
        var times = new Option<int>("--runs") { Description = "How many payments.", DefaultValueFactory = _ => HastyPlayer.Deals.Length };
        var seed = new Option<int>("--seed") { Description = "Of the first one. It also says what is bought.", DefaultValueFactory = _ => 0 };
        var here = new Option<bool>("--here") { Description = "Pay one after the other in this process.", Hidden = true };
        var command = new Command("pay", "Close the window after each payment, and look for what is lost or given for nothing.") { times, seed, here };
        command.SetAction(result => result.GetValue(here)
            ? RunHere(result.GetValue(times), result.GetValue(seed))
            : RunSpread(result.GetValue(times), result.GetValue(seed)));
        return command;
    }

    private static int RunHere(int times, int seed)
    {
        for (var run = seed; run < seed + times; run++)
        {
            try
            {
                Console.WriteLine(Json.Write(HastyPlayer.Pay(run)));
            }
            catch (Exception fault)
            {
                var deal = HastyPlayer.Deals[run % HastyPlayer.Deals.Length];
                Console.WriteLine(Json.Write(new PaymentReport
                {
                    mode = $"{deal.Mode}", deal = deal.Name, seed = run, fault = $"{fault.GetType().Name}: {fault.Message}",
                }));
                Log.Error($"Payment {run} did not end.", fault);
            }
        }

        return 0;
    }

    private static int RunSpread(int times, int seed)
    {
        var reports = new ConcurrentBag<PaymentReport>();
        var areOver = Spread.Run([(["pay", "--here"], times)], seed, line => reports.Add(Json.Read<PaymentReport>(line)));
        Console.WriteLine($"{"mode",-18}{"paid for",-22}{"times",6}{"both",6}{"neither",9}{"faults",8}");
        foreach (var deal in reports.GroupBy(report => (report.mode, report.deal)).OrderBy(deal => deal.Key))
        {
            var (faults, neither) = (deal.Count(report => report.fault != null), deal.Count(report => report is { fault: null, closed: "" }));
            Console.WriteLine($"{deal.Key.mode,-18}{deal.Key.deal,-22}{deal.Count(),6}{deal.Count() - faults - neither,6}{neither,9}{faults,8}");
        }

        foreach (var report in reports.Where(report => report.fault != null).OrderBy(report => report.seed))
            Console.WriteLine($"{report.seed}, {report.deal}: {report.fault}");
        return areOver && reports.All(report => report.fault == null) ? 0 : 1;
    }
}
