Console.WriteLine("Ashmere");
