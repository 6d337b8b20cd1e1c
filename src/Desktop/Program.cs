Console.WriteLine("Sproutmere");
